/*
 * Draws the challenge sheet as a grid of three by three and lets the player explore it. setUp()
 * lays the background, then the stamps that are already earned, then the buttons if the board is
 * touchable. Later stamps come through stamp(), which animates them one at a time. The board
 * doesn't close itself: the close button dispatches sigClose and leaves the rest to the listener.
 */
#include "scenes/home/board/BeginnerBoard.h"

#include "async/Tween.h"
#include "model/Master.h"
#include "platform/art/Art.h"
#include "platform/text/Text.h"
#include "task/ShowDisplayObjectTask.h"
#include "ui/dialog/TamveloDialog.h"
#include "zel/core/Director.h"
#include "zel/display/TransparentTouchButton.h"
#include "zel/ui/component/TmButton.h"

namespace {

// The order is that of the challenge indices, which also number the stamps and the cells, so a
// text can't be moved alone.
constexpr const char* HELP_TEXT[BeginnerChallengeHelper::Count] = {
    "ぽむるてきろと5回話そう。話すと、ハッピーが増えたり、つかれが回復したりします。",
    "バイトでためたお金で買物しよう。",
    "ショップや他ユーザーの部屋で見かけたアイテムを、ほしいものリストに追加しよう。",
    "「みんなへの伝言」を入力しよう。入力したメッセージは、あなたの部屋を訪れた人に表示されるよ。",
    "気になるユーザーの部屋に行って、ぽむる友の申請をしてみよう。",
    "ショップのアイテムは3個セットの販売だよ。あまっているアイテムは、他のユーザーにプレゼントしよう。",
    "「なでまわり」を活用して他ユーザーのぽむるてきろをなでてみよう。",
    "200友情ポイントを使って、つかれを50へらすことができるよ。",
    "ふしぎグッズ「友情バッジ」を使うと48時間、協力バイトができるようになるよ。"};

// Indices run along the rows: column index % 3, row index / 3. Index 5 is column 2, row 1, so its
// stamp stands at (666, 309) and its cell starts at (549.7, 243).
constexpr double StampX[] = {180, 424, 666}, StampY[] = {157, 309, 461};
constexpr double CellX[] = {65, 307.5, 549.7}, CellY[] = {90.1, 243, 395.5};
constexpr QSize CellSize(232, 142);

template <class T = Node>
Ref<T> addBoardPart(Container& board, const QString& id, double x, double y) {
  Ref<T> part = board.addChild(Art::make<T>("tutorial/beginner_board.svg#" + id));
  part->setName(id);
  part->setPosition(x, y);
  return part;
}

/// What the certificates of single challenges bring, each kind of it once.
QString rewardsOfOne() {
  QStringList names;
  for (const auto& [id, cert] : Master::certInfoManager()->certInfoMap) {
    // The certificate for clearing everything is left out here, because rewardsOfAll() lists what
    // it brings.
    bool isForOne = cert->isAchieveCondition("ConditionBeginnerChallenge") &&
                    id != BeginnerChallengeHelper::AllDoneCertId;
    if (!isForOne) continue;
    for (const Ref<Item>& reward : cert->bonus) names << reward->itemInfo()->name;
  }
  names.removeDuplicates();
  return names.join("、");
}

QString rewardsOfAll() {
  QStringList names;
  if (auto cert = Master::getCertInfoById(BeginnerChallengeHelper::AllDoneCertId)) {
    for (const Ref<Item>& reward : cert->bonus) names << reward->displayName();
  }
  return names.join("、");
}

void showBonusWindow() {
  auto window = Art::make<Container>("tutorial/beginner_bonus.svg");
  // Without any reward names the text that is drawn in the artwork stays.
  if (QString one = rewardsOfOne(); !one.isEmpty()) window->find<Text>("tfEach")->setText(one);
  if (QString all = rewardsOfAll(); !all.isEmpty()) window->find<Text>("tfAll")->setText(all);
  auto task = make<ShowDisplayObjectTask>(window, Director::topLayerSprite());
  task->offsetX = -50;
  task->offsetY = -10;
  task->start();
}

}  // namespace

BeginnerBoard::BeginnerBoard(const BeginnerChallengeHelper::Stamps& stamps, bool touchable)
    : stamps_(stamps), touchable_(touchable) {}

BeginnerBoard::~BeginnerBoard() = default;

void BeginnerBoard::setUp() {
  MSprite::setUp();
  addBoardPart(*this, "BeginnerBoardView", 0, 0);
  for (int index = 0; index < BeginnerChallengeHelper::Count; ++index) {
    if (stamps_[index]) addStamp(index);
  }
  if (touchable_) addButtons();
}

void BeginnerBoard::addButtons() {
  for (int index = 0; index < BeginnerChallengeHelper::Count; ++index) {
    auto cell = addChild(make<TransparentTouchButton>(
        CellSize.width(), CellSize.height(), TransparentTouchButton::Options{.autoRemove = false}));
    cell->setName("challenge" + QString::number(index));
    cell->setPosition(CellX[index % 3], CellY[index / 3]);
    cell->sigTouch.add(this, [index] { TamveloDialog::showAlert("", HELP_TEXT[index]); });
    sheetButtons_.push_back(cell);
  }
  bonusButton_ = addBoardPart<TmButton>(*this, "bonusButton", 266, 558);
  bonusButton_->sigTouch.add(this, [] { showBonusWindow(); });
  addBoardPart(*this, "BeginnerBonusButtonKiran", 274, 568)->setScale(1.25);
  closeButton_ = addBoardPart<TmButton>(*this, "closeButton", 754, 44);
  closeButton_->sigTouch.add(this, [this] { sigClose.dispatch(); });
}

Ref<Node> BeginnerBoard::addStamp(int index) {
  return addBoardPart(*this, "BeginnerStamp", StampX[index % 3], StampY[index / 3]);
}

// The mark starts unseen and three times as large, and lands at its normal size in 0.3 seconds.
// stamps_ isn't updated, and a second call for the same index would lay another mark on the first.
Future<> BeginnerBoard::stamp(int index) {
  Ref<Node> mark = addStamp(index);
  mark->setAlpha(0);
  mark->setScale(3);
  return Tween::to(mark.get(), 0.3, {.alpha = 1, .scaleX = 1, .scaleY = 1}, Ease::BackOut)->done();
}

void BeginnerBoard::refreshTouchArea() {
  // A board that isn't touchable has no bonus or close button, and both references are null.
  if (!touchable_) return;
  for (const auto& cell : sheetButtons_) cell->refreshTouchArea();
  bonusButton_->refreshTouchArea();
  closeButton_->refreshTouchArea();
}

// Takes the touch areas away but keeps the buttons, so that refreshTouchArea() can bring them
// back.
void BeginnerBoard::disableButtons() {
  if (!touchable_) return;
  for (const auto& cell : sheetButtons_) cell->removeTouchArea();
  bonusButton_->removeTouchArea();
  closeButton_->removeTouchArea();
}
