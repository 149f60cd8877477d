#pragma once

#include <QString>

/// How carefully shapes and pictures are drawn, on screen and into pictures.
enum class Quality : unsigned char {
  Low,     // hard edges; only letters stay smooth
  Medium,  // smooth edges and pictures
  High,    // and every picture that is shown smaller is averaged, not only the much smaller ones
  Best,    // and small shapes are drawn twice as fine first, which closes seams between them
};

/// The quality that holds now: the player's choice, unless a guard has raised it.
class RenderQuality {
 public:
  RenderQuality() = delete;

  static Quality current() { return current_; }
  /// The screen follows with the next frame.
  static void set(Quality quality) { current_ = quality; }
  /// By the name under which the settings store it; medium for one that is unknown.
  static Quality named(const QString& name) {
    if (name == "low") return Quality::Low;
    if (name == "high") return Quality::High;
    return name == "best" ? Quality::Best : Quality::Medium;
  }

 private:
  static inline Quality current_ = Quality::Medium;
};

/// Sets the quality while a picture is baked, and puts the former one back when it goes.
class QualityGuard {
 public:
  explicit QualityGuard(Quality quality) { RenderQuality::set(quality); }
  ~QualityGuard() { RenderQuality::set(before_); }
  QualityGuard(const QualityGuard&) = delete;
  QualityGuard& operator=(const QualityGuard&) = delete;

 private:
  Quality before_ = RenderQuality::current();
};
