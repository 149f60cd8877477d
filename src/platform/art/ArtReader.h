#pragma once

#include <QHash>

#include "platform/art/ArtBudget.h"
#include "platform/art/ArtNode.h"
#include "platform/art/SvgProperties.h"
#include "platform/art/XmlScanner.h"
#include "platform/display/Paint.h"
#include "platform/display/VectorDrawing.h"

/// What an art file holds: the picture as a whole, and what others may refer to.
struct ArtFile {
  struct Element {
    std::shared_ptr<const ArtNode> node;
    QSizeF size;        // of its view box
    QMarginsF corners;  // what keeps its form when it is stretched
  };
  std::shared_ptr<const ArtNode> root;
  QHash<QString, Element> elements;
  QHash<QString, Paint> paints;
  QHash<QString, std::vector<Filter>> filters;
  QHash<QStringView, SvgProperties> styles;  // by class name
  std::vector<QString> styleSheets;          // the texts that the styles are views of
};

/// Reads SVG into nodes of our own. Shapes without a name that follow each other become one
/// drawing. Whatever the file says, each number is finite and bounded, reading stays within the
/// budget, and it opens no other file but the common parts.
class ArtReader {
 public:
  static constexpr int MaxElements = 50'000, MaxDepth = 60, MaxNodes = 20'000;
  static constexpr qint64 MaxBytes = 8 << 20, MaxPixels = 12 << 20;
  static constexpr int MaxStops = 64, MaxEffects = 8, MaxLetters = 2000;

  explicit ArtReader(ArtBudget& budget) : budget_(budget), xml_(budget) {}

  /// The name is empty for art from outside.
  ArtFile read(const QByteArray& bytes, const QString& name);
  const QString& error() const { return error_; }

  /// Of making or copying one.
  static Effort effortOf(const VectorDrawing::Layer& layer);

 private:
  using Properties = SvgProperties;

  /// One element's own attributes, and what it hands down to those inside.
  struct Element {
    QStringView tag;
    Properties own;        // attributes, with `style` and the classes' styles worked in
    Properties inherited;  // fill, font-size and the like
    Matrix matrix;         // to the node that it will be part of
    double alpha = 1;      // of the plain groups in between
    bool isClip = false, inClip = false;
  };
  /// What has been read of a node's inside.
  struct Inside {
    std::vector<std::shared_ptr<const ArtNode>> children;
    std::vector<VectorDrawing::Layer> run;  // plain shapes, not yet a child
    QString timeLine;
    int timeLineNumber = 0;
  };

  void fail(const QString& message);
  void readRoot();
  void checkClasses(const ArtNode& node);
  void addDeclarations(QStringView text, Properties& into);
  Element start(const Element& parent);
  void readChildren(const Element& parent, Inside& inside);
  void readElement(Element element, Inside& inside);
  void readGroup(Element& element, Inside& inside);
  void readSymbol(Element& element);
  void readShape(const Element& element, Inside& inside);
  void readText(const Element& element, Inside& inside);
  QString linesOfText(TextStyle& style);
  TextStyle lookOf(const Element& element);
  void readImage(const Element& element, Inside& inside);
  void readUse(const Element& element, Inside& inside);
  void readGradient(const Element& element);
  void readFilter(const Element& element);
  void readStyles(QString sheet);
  void flush(Inside& inside);
  void add(Inside& inside, std::shared_ptr<ArtNode> node);

  bool isPlain(const Element& element) const;
  std::shared_ptr<ArtNode> nodeFor(const Element& element, const Matrix& matrix);
  void finish(ArtNode& node, Inside& inside);
  QPainterPath pathOf(const Element& element);
  Paint paintOf(const Element& element, std::string_view which, const QRectF& box);
  double number(const Element& element, std::string_view name, double standard = 0);
  double opacity(const Element& element, std::string_view name);
  double numberOrShare(const Element& element, std::string_view name, double standard);
  std::vector<double> numbers(QStringView text);
  Matrix transformed(const Matrix& outer, QStringView text);
  /// The file's own, else that of the common parts; null when neither has one.
  template <class Table, class Key>
  const typename Table::mapped_type* lookUp(Table ArtFile::* table, const Key& key) const;

  ArtBudget& budget_;
  XmlScanner xml_;
  ArtFile file_;
  const ArtFile* common_ = nullptr;  // null while the common parts themselves are read
  bool fromOutside_ = false;
  int elements_ = 0;
  qint64 pixels_ = 0;  // of all pictures inside
  int depth_ = 0;
  QString error_;
};
