/*
 * Takes a script from its text through playing to its end. loadFromString fills a blank one and
 * makes it ready, while the attach methods collect what must be loaded first. initialize ties the
 * commands to a runtime and finalize releases them; in between, pos_ is the index of the next
 * command.
 */
#include "script/Script.h"

#include "model/Master.h"
#include "model/guest/PartyManager.h"
#include "script/ScriptConverter.h"
#include "script/ScriptPaths.h"
#include "script/ScriptRuntime.h"
#include "zel/core/Console.h"

Script::~Script() = default;

Ref<Script> Script::createBlankScript() {
  auto script = make<Script>();
  script->isReady = false;
  script->displayLoadingError = true;
  return script;
}

Result<Ref<Script>> Script::createFromString(const QString& text) {
  return ScriptConverter::convert(text);
}

Result<> Script::loadFromString(const QString& text) {
  // On failure isReady stays as it was and the error is only returned; storing it in loadingError
  // is up to the caller.
  if (auto converted = ScriptConverter::convert(text, this); !converted) return converted.error();
  isReady = true;
  return {};
}

Ref<GuestInfo> Script::currentGuestInfo() const {
  bool isAboutOne = path.contains("first_visit/") || path.contains("room_invite/");
  if (!isGuestScript || !isAboutOne || !Master::partyManager()) return nullptr;
  // The file name up to its first dot is the key: "room_invite/abc.v2.txt" gives "abc".
  return Master::partyManager()->getGuestInfoBySwfName(path.section('/', -1).section('.', 0, 0));
}

bool Script::mayLoad(const QString& resource, int line) {
  if (ScriptPaths::isResource(resource)) return true;
  reportFault(line, "nothing may be loaded from '" + resource + "'");
  return false;
}

void Script::attachClip(const QString& clipPath, int line) {
  if (mayLoad(clipPath, line)) attachedLoaderPaths << clipPath;
}

void Script::attachSound(const QString& soundPath, int line) {
  if (mayLoad(soundPath, line)) attachedSoundPaths << soundPath;
}

int Script::attachedResourcesLength() const {
  return static_cast<int>(attachedLoaderPaths.size() + attachedSoundPaths.size());
}

Ref<Loader> Script::getAvailableAttachLoader(const QString& clipPath) {
  for (LoaderWithUsedFlag& clip : attachedLoader) {
    // The path is compared first, so only a matching clip is marked. With two clips of one path,
    // the third call gets null.
    if (clip.path == clipPath && !std::exchange(clip.used, true)) return clip.loader;
  }
  return nullptr;
}

void Script::go(const Label& label) {
  pos_ = label_positions.value(label.name, 0);
}

void Script::reportFault(int line, const QString& what) {
  constexpr int Most = 100;  // whatever came in a script's place may have one in each line
  QString fault = (path.isEmpty() ? "script" : path) +
                  (line > 0 ? ':' + QString::number(line) : QString()) + ": " + what;
  // Repeated faults, and those after the hundredth, are not logged either.
  if (faults.size() >= Most || faults.contains(fault)) return;
  faults << fault;
  Console::warning(fault);
}

void Script::initialize(ScriptRuntime& runtime) {
  pos_ = 0;
  runtime.talkHelper->fukidashiAjudstPoint = {};
  for (const Ref<Command>& command : commands) command->runtime_ = &runtime;
}

void Script::finalize() {
  // All commands lose their runtime and callbacks before the first onScriptEnd, which therefore
  // must not use runtime_. Listeners are told last, when the clips are gone.
  unbind();
  for (const Ref<Command>& command : commands) command->onScriptEnd();
  for (LoaderWithUsedFlag& clip : attachedLoader) clip.dispose();
  sigComplete.dispatch(this);
}

void Script::unbind() {
  for (const Ref<Command>& command : commands) {
    command->runtime_ = nullptr;
    command->dropCallbacks();
  }
}
