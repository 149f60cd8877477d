#pragma once

#include <QHash>
#include <QStringList>
#include <map>
#include <optional>

#include "platform/base/Error.h"
#include "platform/base/Result.h"
#include "platform/base/Signal.h"
#include "script/Command.h"
#include "script/LoaderWithUsedFlag.h"

class GuestInfo;
class Sound;

/// What characters say and do, as a list of commands with labels between them. It comes from a text
/// (`ScriptLoader`) or is put together in code (`ScriptBuilder`), and a `ScriptRuntime` plays it.
///
/// It may be played again, but the clips that were loaded for it are gone after the first time.
class Script : public Object {
 public:
  ~Script() override;

  /// One to be queued at once and filled by `ScriptLoader`. Whoever wants to play it watches
  /// `isReady` and `loadingError`.
  static Ref<Script> createBlankScript();
  static Result<Ref<Script>> createFromString(const QString& text);
  /// When the text has an error, the script stays as it was.
  Result<> loadFromString(const QString& text);

  std::vector<Ref<Command>> commands;
  QHash<QString, int> label_positions;  // of the command behind each label

  bool isReady = true;
  std::optional<Error> loadingError;
  bool displayLoadingError = false;  // in a toast
  QString path;                      // null for one that was built in code
  /// Mistakes of its author that don't keep it from playing, as they went to the log.
  QStringList faults;

  // Told to the server with the script's report.
  int completeNoticeId = -1;
  QString completeCertScriptName;

  /// Its talks may name the guest's lines, as "%key%".
  bool isGuestScript = false;
  bool containsIfValentineCommand = false;
  /// The guest whose first visit or invitation this is; else null.
  Ref<GuestInfo> currentGuestInfo() const;
  /// From whoever starts it to its commands, such as "level".
  ValueMap data;

  // What is loaded before it plays: one entry for each command that needs one.
  QStringList attachedLoaderPaths, attachedSoundPaths;
  std::vector<LoaderWithUsedFlag> attachedLoader;
  std::map<QString, Ref<Sound>> attachedSound;
  /// Both pass over a path that leads out of the package and the content server.
  void attachClip(const QString& clipPath, int line);
  void attachSound(const QString& soundPath, int line);
  int attachedResourcesLength() const;
  /// Takes the first such clip that nobody has taken; null when none is left.
  Ref<Loader> getAvailableAttachLoader(const QString& clipPath);

  /// A label that isn't there leads to the beginning.
  void go(const Label& label);
  /// Nothing more is played.
  void end() { pos_ = static_cast<int>(commands.size()); }
  bool hasNext() const { return pos_ < static_cast<int>(commands.size()); }
  Ref<Command> nextCommand() const { return hasNext() ? commands[pos_] : nullptr; }

  /// It has ended, or was cut short.
  Signal<Ref<Script>> sigComplete;

  /// Writes to the log where the mistake stands. A line of 0 is none.
  void reportFault(int line, const QString& what);

 private:
  friend class ScriptRuntime;

  void initialize(ScriptRuntime& runtime);
  void finalize();
  void unbind();
  bool mayLoad(const QString& resource, int line);

  int pos_ = 0;
};
