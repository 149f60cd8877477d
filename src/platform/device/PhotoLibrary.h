#pragma once

#include <functional>

#include "platform/base/Object.h"

class Pixels;

/// The device's photo library. On a desktop that is the system's pictures folder.
class PhotoLibrary {
 public:
  PhotoLibrary() = delete;

  /// What became of a picture: the file it lies in, or why it was not saved.
  struct Saved {
    QString path;
    QString problem;

    explicit operator bool() const { return problem.isEmpty(); }
  };

  static bool isSupported();
  static void requestPermission(Object* owner, std::function<void(bool granted)> answer);
  static void add(Object* owner, const Ref<Pixels>& picture, std::function<void(Saved)> done);

  /// Writes a JPEG file among the person's documents, for devices whose library refuses pictures.
  static void addToDocuments(Object* owner, const Ref<Pixels>& picture,
                             std::function<void(Saved)> done);
};
