/*
 * Keeps the game's files on the disk. A File checks its name when it is made; write() fills an
 * unfinished file beside the target and renames it. save() leaves that work to the queue in
 * Savings, whose single thread writes in order. Reading takes bytes still in that queue first,
 * while calls that change or measure a file wait for the queue.
 */
#include "platform/files/Files.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <QDebug>
#include <QDir>
#include <QFile>
#include <QFileInfo>
#include <QStandardPaths>
#include <QTemporaryDir>
#include <QThreadPool>
#include <cerrno>
#include <cstdio>
#include <cstring>
#include <deque>
#include <mutex>

namespace {

// What a file's next content is called until it is complete.
const QString Unfinished = QStringLiteral(".unfinished");

QString& chosenRoot() {
  static QString root;
  return root;
}

QString folder(const char* name, QStandardPaths::StandardLocation location) {
  if (!chosenRoot().isEmpty()) return chosenRoot() + "/" + name;
  if (location != QStandardPaths::TempLocation) return QStandardPaths::writableLocation(location);
  // The system's temporary folder is everybody's, and another user may have taken any known name.
  static const QTemporaryDir own;
  return own.path();
}

/// Opens the unfinished file for one writer alone, of this program or another run of it. -1 when it
/// can't be opened.
int openUnfinished(const QByteArray& path) {
  for (;;) {
    // Opened without emptying it: until the lock is held, the bytes may be another writer's.
    // replace() empties it afterwards.
    int file = ::open(path.constData(), O_CREAT | O_WRONLY | O_CLOEXEC, 0600);
    if (file < 0) return -1;
    // The lock belongs to the file, not to its name. If the name leads elsewhere by now, this
    // handle is on the finished file, and writing to it would spoil what was just saved; so it is
    // closed and the name opened anew.
    struct stat ours{}, present{};
    // Where the system refuses locks, a file is better written without one than not at all.
    bool locked = ::flock(file, LOCK_EX) == 0 || errno != EINTR;
    locked = locked && ::fstat(file, &ours) == 0;
    // While this one waited, the writer before it has moved the file to its place.
    if (locked && ::stat(path.constData(), &present) == 0 && ours.st_ino == present.st_ino) {
      return file;
    }
    ::close(file);
    if (!locked) return -1;
  }
}

// The system may take fewer bytes than offered: if 4096 of 10000 go through, the next round starts
// at 4096. An interrupted call is repeated.
bool writeAll(int file, const QByteArray& bytes) {
  for (qsizetype done = 0; done < bytes.size();) {
    ssize_t count = ::write(file, bytes.constData() + done, bytes.size() - done);
    if (count < 0 && errno != EINTR) return false;
    if (count > 0) done += count;
  }
  return true;
}

/// The machine may stop right after a rename; the folder has to know of it by then.
void syncFolder(const QString& path) {
  int folder = ::open(QFile::encodeName(path).constData(), O_RDONLY | O_CLOEXEC);
  if (folder < 0) return;
  ::fsync(folder);
  ::close(folder);
}

/// Saved files on their way to the disk.
class Savings {
 public:
  static Savings& get() {
    static Savings all;
    return all;
  }

  // Each entry has one task, and both are added under the lock, so the front entry is the running
  // task's own. Saving A, B, B writes B once if it hasn't begun; A, B, A makes three writes. An
  // entry being written isn't replaced, since its bytes are already taken.
  void add(const QString& path, const QByteArray& bytes,
           std::function<void(const QByteArray&)> write) {
    std::lock_guard lock(mutex_);
    // Only what was saved last may be replaced: further back it would change places with others.
    if (waiting_.size() > (isWriting_ ? 1 : 0) && waiting_.back().path == path) {
      waiting_.back().bytes = bytes;
      return;
    }
    waiting_.push_back({path, bytes});
    writer_.start([this, write = std::move(write)] {
      // Runs without the lock, so others may save and look up meanwhile. The entry goes only
      // afterwards, so find() has it until the write is over.
      write(beginNext());
      std::lock_guard lock(mutex_);
      isWriting_ = false;
      waiting_.pop_front();
    });
  }
  std::optional<QByteArray> find(const QString& path) {
    std::lock_guard lock(mutex_);
    // From the back, since a path can stand here twice: once being written and once with newer
    // bytes.
    auto newest = std::find_if(waiting_.rbegin(), waiting_.rend(),
                               [&](const Saving& one) { return one.path == path; });
    return newest == waiting_.rend() ? std::nullopt : std::optional(newest->bytes);
  }
  /// For one who works on that file or folder itself.
  void finish(const QString& path) {
    // isWaiting() has let go of the lock by then, which the writer needs to end. The wait is for
    // the whole queue, not this path alone.
    if (isWaiting(path)) finish();
  }
  void finish() { writer_.waitForDone(); }

 private:
  struct Saving {
    QString path;
    QByteArray bytes;
  };

  Savings() { writer_.setMaxThreadCount(1); }

  QByteArray beginNext() {
    std::lock_guard lock(mutex_);
    isWriting_ = true;
    return waiting_.front().bytes;
  }

  bool isWaiting(const QString& path) {
    std::lock_guard lock(mutex_);
    return std::ranges::any_of(waiting_, [&](const auto& one) {
      // The slash keeps a saved file ab from counting as one inside the folder a.
      return one.path == path || one.path.startsWith(path + "/");
    });
  }

  std::mutex mutex_;
  std::deque<Saving> waiting_;  // in the order in which they reach the disk
  bool isWriting_ = false;      // the first of them
  QThreadPool writer_;          // the first to go, since it ends its work then
};

}  // namespace

// The name a/../b becomes b, ../b leaves path_ empty, and an empty name or a dot means the root
// itself. An empty root gives an empty path, so whatever is asked for in a refused folder is
// refused too.
File::File(const QString& root, const QString& name) : name_(name) {
  QString clean = QDir::cleanPath(name);
  bool leadsOut = QDir::isAbsolutePath(clean) || clean == ".." || clean.startsWith("../") ||
                  clean.contains(QChar(0));
  if (leadsOut || root.isEmpty()) return;
  path_ = clean.isEmpty() || clean == "." ? root : root + "/" + clean;
}

File File::operator/(const QString& name) const {
  return File(path_, name);
}

Error File::failure(const QString& what, const QString& why) const {
  return Error(Error::Kind::File, QStringLiteral("can't %1 %2: %3").arg(what, name_, why));
}

bool File::exists() const {
  return !path_.isEmpty() && (Savings::get().find(path_) || QFileInfo::exists(path_));
}

bool File::isFolder() const {
  return !path_.isEmpty() && QFileInfo(path_).isDir();
}

qint64 File::size() const {
  Savings::get().finish(path_);
  return path_.isEmpty() ? 0 : QFileInfo(path_).size();
}

QDateTime File::date() const {
  Savings::get().finish(path_);
  return path_.isEmpty() ? QDateTime() : QFileInfo(path_).lastModified();
}

Result<QByteArray> File::read() const {
  return read(0, std::numeric_limits<qint64>::max());
}

// Starting past the end gives no bytes and no error. Of a file of 10 bytes, 5 from place 8 on
// gives 2.
Result<QByteArray> File::read(qint64 from, qint64 count) const {
  if (path_.isEmpty()) return failure("read", "the name leads out of its folder");
  if (from < 0 || count < 0) return failure("read", "no such range");
  if (auto saved = Savings::get().find(path_)) return saved->mid(from, count);
  QFile file(path_);
  if (!file.open(QIODevice::ReadOnly)) return failure("read", file.errorString());
  if (from > file.size() || !file.seek(from)) return QByteArray();
  QByteArray bytes = file.read(std::min(count, file.size() - from));
  if (file.error() != QFile::NoError) return failure("read", file.errorString());
  return bytes;
}

Result<> File::write(const QByteArray& bytes) const {
  // Otherwise an older save still waiting would land on top of these bytes.
  Savings::get().finish(path_);
  return replace(bytes);
}

void File::save(const QByteArray& bytes) const {
  // Takes a copy of the File, which may be gone by then, and calls replace(): write() would wait
  // for the queue from the queue's own thread, without end.
  Savings::get().add(path_, bytes, [file = *this](const QByteArray& bytes) {
    if (auto done = file.replace(bytes); !done) qWarning().noquote() << done.error().toString();
  });
}

Result<> File::replace(const QByteArray& bytes) const {
  if (path_.isEmpty()) return failure("write", "the name leads out of its folder");
  QString parent = QFileInfo(path_).path();
  QDir().mkpath(parent);
  QByteArray unfinished = QFile::encodeName(path_ + Unfinished);
  int file = openUnfinished(unfinished);
  if (file < 0) return failure("write", std::strerror(errno));
  // Synced before the rename, so that the name doesn't lead to bytes the disk lacks.
  bool done = ::ftruncate(file, 0) == 0 && writeAll(file, bytes) && ::fsync(file) == 0 &&
              std::rename(unfinished.constData(), QFile::encodeName(path_).constData()) == 0;
  int reason = errno;
  // Deleted while the lock is still held; after the close, the name might be another writer's.
  if (!done) ::unlink(unfinished.constData());
  ::close(file);
  if (!done) return failure("write", std::strerror(reason));
  syncFolder(parent);
  return {};
}

// Adds in place, so the whole-or-nothing rule of write() doesn't hold here. Waiting saves go
// first, or they would replace what is added.
Result<> File::append(const QByteArray& bytes) const {
  if (path_.isEmpty()) return failure("write", "the name leads out of its folder");
  Savings::get().finish(path_);
  QDir().mkpath(QFileInfo(path_).path());
  QFile file(path_);
  bool done = file.open(QIODevice::Append) && file.write(bytes) == bytes.size() && file.flush();
  if (!done) return failure("write", file.errorString());
  return {};
}

Result<> File::remove() const {
  if (path_.isEmpty()) return failure("delete", "the name leads out of its folder");
  // A save still waiting would bring the file back.
  Savings::get().finish(path_);
  if (!exists()) return {};
  bool done = isFolder() ? QDir(path_).removeRecursively() : QFile::remove(path_);
  if (!done) return failure("delete", "the system refused");
  return {};
}

std::vector<File> File::list() const {
  Savings::get().finish(path_);
  std::vector<File> files;
  if (!isFolder()) return files;
  auto all = QDir::AllEntries | QDir::Hidden | QDir::NoDotAndDotDot;
  for (const QString& name : QDir(path_).entryList(all, QDir::Name)) {
    // What a write under way, or one that was cut off, has left beside its target isn't shown.
    if (!name.endsWith(Unfinished)) files.push_back(*this / name);
  }
  return files;
}

File Files::documents(const QString& name) {
  return File(folder("documents", QStandardPaths::AppDataLocation), name);
}

File Files::caches(const QString& name) {
  return File(folder("caches", QStandardPaths::CacheLocation), name);
}

File Files::temporary(const QString& name) {
  return File(folder("temporary", QStandardPaths::TempLocation), name);
}

void Files::setRoot(const QString& folder) {
  chosenRoot() = folder;
}

bool Files::hasOwnRoot() {
  return !chosenRoot().isEmpty();
}

void Files::finishSaving() {
  Savings::get().finish();
}
