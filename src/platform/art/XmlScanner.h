#pragma once

#include <QString>
#include <span>
#include <vector>

class ArtBudget;

/// Goes through the XML of an art file, tag by tag. It copies next to nothing, which makes it
/// several times as quick as a general reader: names and values are views that hold as long as the
/// scanner lives.
///
/// It knows UTF-8, comments, CDATA, numbered characters and the five entities that need no
/// declaration. What isn't well formed, or declares anything of its own, throws an `ArtError`.
class XmlScanner {
 public:
  enum class Token : std::uint8_t { Start, End, Text };
  struct Attribute {
    QStringView name, value;
  };
  static constexpr size_t MaxAttributes = 200;

  explicit XmlScanner(ArtBudget& budget) : budget_(budget) {}
  void open(const QByteArray& bytes);

  /// An empty element has a start and an end like any other. There is nothing after the root's end.
  Token next();
  /// Goes on to the start of the next element inside the present one; false at that one's end.
  bool nextChild();
  /// Both go on to the end of the element that has just started.
  void skipElement();
  QString elementText();

  // Of the last start.
  QStringView name() const { return name_; }
  std::span<const Attribute> attributes() const { return attributes_; }
  /// Null when it has none of that name.
  QStringView attribute(QStringView name) const;

  /// Of the last text.
  QStringView text() const { return text_; }
  /// Of the place that has been reached, from 1.
  int lineNumber();

 private:
  QStringView rest() const { return {at_, end_}; }
  bool take(char16_t wanted);
  bool takeSpace();
  QStringView takeName();
  QStringView takeUntil(QStringView mark);
  QStringView takeValue();
  void readStart();
  void readEnd();
  void skipDocumentType();
  QStringView unescaped(QStringView raw, bool isValue);

  ArtBudget& budget_;
  QString document_;
  const char16_t *at_ = nullptr, *end_ = nullptr;
  const char16_t* counted_ = nullptr;  // how far lines have been counted
  int line_ = 1;

  std::vector<QStringView> open_;
  bool isEmptyElement_ = false;
  QStringView name_, text_;
  std::vector<Attribute> attributes_;
  std::vector<QString> rewritten_;  // the few texts that don't stand in the document as they are
};
