#pragma once

#include <QByteArray>
#include <QDateTime>
#include <QString>
#include <vector>

#include "platform/base/Result.h"

/// A file or folder of the game's own on the device. Making one touches nothing; it may not exist.
///
///     File status = Files::documents("ClientStatus");
///     status.save(bytes);
///     if (auto written = status.write(bytes); !written) showError(written.error());
///
/// All of it may be called on any thread.
class File {
 public:
  /// The name as it was asked for, such as "bgm/12".
  const QString& name() const { return name_; }
  /// Where it lies; empty when the name leads out of its folder. Such a file never exists, and
  /// reading or writing it is an error.
  const QString& path() const { return path_; }
  /// What lies inside this folder under that name.
  File operator/(const QString& name) const;

  bool exists() const;
  bool isFolder() const;
  qint64 size() const;     // 0 when there is none
  QDateTime date() const;  // of the last change; invalid when there is none

  Result<QByteArray> read() const;
  /// As many bytes from there on as the file has.
  Result<QByteArray> read(qint64 from, qint64 count) const;
  /// Replaces the file whole or not at all, whenever the program or the machine stops. Missing
  /// folders are made. Returns once the disk has it, which may take longer than some frames.
  Result<> write(const QByteArray& bytes) const;
  /// The same for a caller who can't wait and needs no answer. Files reach the disk one after
  /// another, in the order of their saving; one that is saved again before its turn is written
  /// once. Whoever asks for it before that finds what was saved. A failure is reported in the log.
  void save(const QByteArray& bytes) const;
  Result<> append(const QByteArray& bytes) const;
  /// Deletes the file, or the folder with all it holds. What doesn't exist counts as deleted.
  Result<> remove() const;
  /// What lies in this folder, by name.
  std::vector<File> list() const;

 private:
  friend class Files;
  File(const QString& root, const QString& name);
  Error failure(const QString& what, const QString& why) const;
  Result<> replace(const QByteArray& bytes) const;

  QString name_;
  QString path_;
};

/// The three folders in which the game keeps its files.
class Files {
 public:
  Files() = delete;

  /// What must last: settings, the login. An empty name is the folder itself.
  static File documents(const QString& name = {});
  /// What can be fetched again; the system may clear it between two runs.
  static File caches(const QString& name = {});
  /// What this run alone needs.
  static File temporary(const QString& name = {});

  /// Puts all three below that folder instead of the places that the system has for them. Call it
  /// before the first use.
  static void setRoot(const QString& folder);
  static bool hasOwnRoot();

  /// Returns once the disk has all that was saved. The end of the program waits for it by itself.
  static void finishSaving();
};
