#pragma once

#include <QHash>
#include <QXmlStreamReader>

#include "platform/art/ArtBudget.h"
#include "platform/art/ArtNode.h"
#include "platform/art/SvgProperties.h"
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
  QHash<QString, SvgProperties> styles;  // by class name
};

/// Reads SVG into nodes of our own. Shapes without a name that follow each other become one
/// drawing. Whatever the file says, each number is finite and bounded, reading stays within the
/// budget, and it opens no other file but the common parts.
class ArtReader {
 public:
  static constexpr int MaxElements = 50'000, MaxDepth = 60, MaxNodes = 20'000;
  static constexpr qint64 MaxBytes = 8 << 20, MaxPixels = 12 << 20;
  static constexpr int MaxAttributes = 200, MaxStops = 64, MaxEffects = 8, MaxLetters = 2000;

  explicit ArtReader(ArtBudget& budget) : budget_(budget) {}

  /// The name is empty for art from outside.
  ArtFile read(const QByteArray& bytes, const QString& name);
  const QString& error() const { return error_; }

  /// Of making or copying one.
  static Effort effortOf(const VectorDrawing::Layer& layer);

 private:
  using Properties = SvgProperties;

  /// One element's own attributes, and what it hands down to those inside.
  struct Element {
    QString tag;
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
  void checkBytes(const QByteArray& bytes);
  void readRoot();
  void checkClasses(const ArtNode& node);
  void addDeclarations(const QString& text, Properties& into);
  Element start(const Element& parent);
  void readChildren(const Element& parent, Inside& inside);
  void readElement(const Element& element, Inside& inside);
  void readGroup(const Element& element, Inside& inside);
  void readShape(const Element& element, Inside& inside);
  void readText(const Element& element, Inside& inside);
  void readImage(const Element& element, Inside& inside);
  void readUse(const Element& element, Inside& inside);
  void readGradient(const Element& element);
  void readFilter(const Element& element);
  void readStyles(const QString& text);
  void flush(Inside& inside);
  void add(Inside& inside, std::shared_ptr<ArtNode> node);

  bool isPlain(const Element& element) const;
  std::shared_ptr<ArtNode> nodeFor(const Element& element, const Matrix& matrix);
  void finish(ArtNode& node, Inside& inside);
  QPainterPath pathOf(const Element& element);
  Paint paintOf(const Element& element, const char* which, const QRectF& box);
  double number(const Element& element, const char* name, double standard = 0);
  double opacity(const Element& element, const char* name);
  double numberOrShare(const Element& element, const char* name, double standard);
  std::vector<double> numbers(const QString& text);
  Matrix transformed(const Matrix& outer, const QString& text);
  static QString reference(const QString& text);

  ArtBudget& budget_;
  QXmlStreamReader xml_;
  ArtFile file_;
  bool mayShare_ = false;  // may refer to the common parts
  bool fromOutside_ = false;
  int elements_ = 0;
  qint64 pixels_ = 0;  // of all pictures inside
  int depth_ = 0;
  QString error_;
};
