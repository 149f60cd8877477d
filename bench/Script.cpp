/*
 * Measures two costs of scripts: turning a long text into commands, and updating runtimes that are
 * asleep. Both prepare their text or runtimes first and time only the repeated step.
 */
#include "Measures.h"
#include "script/ScriptBuilder.h"
#include "script/ScriptRuntime.h"

namespace {

/// Reading a script of 1,000 lines.
double parseScript() {
  QString text;
  for (int passage = 0; passage < 100; ++passage) {
    // Ten lines in each of 100 passages make the 1,000 lines; `arg` puts the passage's number in
    // every %1.
    text += QStringLiteral(
                "label:part%1\n"
                "add_chara\tkuma\t1\t-40\t370\n"
                "walk_yoko\t%1\n"
                "wait_move\n"
                "action\tyorokobi\n"
                "talk\tこんにちは、$user_name。/きょうはいい天気だね。|どこかへ行こうよ。\n"
                "select\t0\t0\tいいよ,あとで\tpart%1,part0\n"
                "fade_out\t0.5\t40\t20\t60\t0.7\n"
                "wait_time\t1.25\n"
                "add_item\t0\t1\t2\n")
                .arg(passage);
  }
  bool isRead = true;
  double time = medianMs([&] {
    auto script = Script::createFromString(text);
    // Nine commands are expected from each passage. One failed reading keeps `isRead` false, and
    // the figure becomes -1.
    isRead = isRead && script && (*script)->commands.size() == 900;
  });
  return isRead ? time : -1;
}

// A host with nothing to offer, enough for runtimes that don't play anything.
class BareHost : public Scene, public ScriptExecutable {
  Ref<RoomContainerBase> roomContainer() const override { return {}; }
  Ref<MovieClipObserver> movieClipObserver() const override { return {}; }
  Ref<CharaSoundObserver> charaSoundObserver() const override { return {}; }
  Ref<Chara> pomul() const override { return {}; }
};

/// What a frame spends on a script that waits.
double waitingScript() {
  constexpr int Scripts = 1000;
  auto host = make<BareHost>();
  ActorManager actors;
  for (int i = 0; i < Scripts; ++i) {
    auto runtime = make<ScriptRuntime>(host.get());
    runtime->run(ScriptBuilder::build().end().toScript());
    runtime->sleep();
    actors.add(runtime);
  }
  // Milliseconds for all scripts become microseconds for one: 2 ms for 1,000 scripts are 2 µs
  // each.
  return medianMs([&] { actors.update(); }) * 1000 / Scripts;
}

}  // namespace

static AddMeasure scriptParse("script.parse", parseScript);
static AddMeasure scriptWaiting("script.waiting", waitingScript, "µs");
