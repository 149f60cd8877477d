#pragma once

#include "platform/art/ArtBudget.h"
#include "platform/art/ArtNode.h"
#include "platform/display/Container.h"

/// Thrown when packaged art is missing or broken.
class ArtError : public std::runtime_error {
 public:
  explicit ArtError(const QString& message) : std::runtime_error(message.toStdString()) {}
};

/// The art files of the game. Each is read once.
class Art {
 public:
  /// A whole file, such as "title/title.svg", or one element of it: "common.svg#window".
  static std::shared_ptr<const ArtNode> load(const QString& name);
  /// An element in another size. What has `data-corners` keeps their form.
  static std::shared_ptr<const ArtNode> load(const QString& name, QSizeF size);
  /// A new node for it.
  template <class T = Container>
  static Ref<T> make(const QString& name) {
    Ref<T> node = load(name)->build().as<T>();
    if (!node) throw ArtError(name + " isn't a " + ClassInfo::plainName(typeid(T)));
    return node;
  }
  /// A background that fits what stands on it.
  static Ref<Node> make(const QString& name, QSizeF size) { return load(name, size)->build(); }

  /// Reads art that came from outside. Null, with the reason, when it is broken, would cost more
  /// than its budget, refers to anything but the common parts, or names a class that does more than
  /// show something. Its texts have the game's font.
  static std::shared_ptr<const ArtNode> parse(const QByteArray& bytes, QString* error,
                                              ArtBudget* budget = nullptr);

  /// Lets art files name this class. They can name no others. One that has a static
  /// `onArtRead(ArtNode&, ArtBudget&)` looks at its part of a file once, when that is read, and
  /// throws an `ArtError` when it can't be used. Art from outside may name those alone that do
  /// nothing but show something.
  template <class T>
  static bool addClass(const char* name, bool onlyShows = false) {
    Class& added = classes()[name];
    added.make = [] { return Ref<Node>(::make<T>()); };
    if constexpr (requires { &T::onArtRead; }) added.read = &T::onArtRead;
    if constexpr (requires { T::GroupsAreFrames; }) added.groupsAreFrames = T::GroupsAreFrames;
    added.onlyShows = onlyShows;
    return true;
  }

 private:
  friend struct ArtNode;
  friend class ArtReader;
  static const struct ArtFile& file(const QString& name);
  struct Class {
    Ref<Node> (*make)() = nullptr;
    void (*read)(ArtNode&, ArtBudget&) = nullptr;
    bool groupsAreFrames = false;  // each group inside is a node of its own
    bool onlyShows = false;
  };
  static QHash<QString, Class>& classes();
};
