#pragma once

#include <initializer_list>

namespace copy_detail {

struct Copier {
  struct Field {
    template <class T>
    Field(const T& field)
        : place(reinterpret_cast<const char*>(&field)), copy([](const char* from, char* to) {
            *reinterpret_cast<T*>(to) = *reinterpret_cast<const T*>(from);
          }) {}
    const char* place;
    void (*copy)(const char* from, char* to);
  };

  void add(const char* /*names*/, std::initializer_list<Field> fields) {
    for (const Field& field : fields) field.copy(field.place, to + (field.place - from));
  }

  const char* from;
  char* to;
};

}  // namespace copy_detail

/// Gives the listed fields of a record (`FIELDS`) the values that they have in another one. What it
/// doesn't list stays, such as signals and those who listen to them.
template <class Record>
void copyFields(const Record& from, Record& to) {
  copy_detail::Copier copier{reinterpret_cast<const char*>(&from), reinterpret_cast<char*>(&to)};
  from.listFields(copier);
}
