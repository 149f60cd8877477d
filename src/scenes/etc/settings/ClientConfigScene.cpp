/*
 * Builds the settings pages from one table, fills their lists, and then slides between them. A tap
 * on a row leads to slideTo, which blocks further turns until onArrival releases them, or it
 * changes a value. Most values go into ClientConfig and are saved on the device at once; the
 * notification switches change the player's record and are sent to the server. The navigation bar
 * is compared with its state at the opening, and a difference ends the app, after a message, when
 * that page or the scene is left.
 */
#include "scenes/etc/settings/ClientConfigScene.h"

#include "helper/ad/AdBannerManager.h"
#include "helper/ad/AdmobHelper.h"
#include "helper/system/AppTerminater.h"
#include "helper/system/BgRestrictedHelper.h"
#include "lumcomponents/UI.h"
#include "lumcomponents/container/UIPages.h"
#include "lumcomponents/list/UIList.h"
#include "lumcomponents/text/UILabel.h"
#include "lumcomponents/widget/UISwitch.h"
#include "model/ClientConfig.h"
#include "model/player/FlagId.h"
#include "platform/art/View.h"
#include "platform/base/App.h"
#include "platform/display/Quality.h"
#include "platform/text/Text.h"
#include "scenes/etc/names/EditNameScene.h"
#include "scenes/etc/settings/ConfigActionRestrictionScene.h"
#include "service/MessageService.h"
#include "service/UserDataService.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/toast/Toast.h"
#include "ui/window/WinAgreeMessageMonitoring.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"
#include "zel/sound/XSoundManager.h"
#include "zel/ui/component/TmButton.h"
#include "zel/ui/touch/TouchGuard.h"
#include "zel/util/OsUtil.h"
#include "zel/util/StringUtil.h"

class SettingSceneView : public ViewOf<SettingSceneView> {
 public:
  static constexpr auto File = "etc/settings.svg";
  // The heights kept free for the title and the foot. The lists get the rest: of a screen 960
  // high, 794.
  static constexpr double Header = 96, Footer = 70;
  Part<Text> tfTitle{this, "tfTitle"};
  Part<TmButton> closeBtn{this, "closeBtn"}, btnReturn{this, "btnReturn"};
  Part<TmButton> btnNotificationHelp{this, "btnNotificationHelp"};
};

namespace {

constexpr double SettingPageTurn = 0.3;  // seconds in which taps are dead

struct SettingPage {
  const char* listId;
  const char* title;
  const char* rowEnd;  // what stands at the right of each row
  bool hasArrows;
};
// The ids in these row ends are looked up or filled by name: val in showGraphicValues, toggle in
// fillSwitches, checked in fillChoices. Rename them in both places.
constexpr auto RowValue =
    R"(<label id="val" alignV="centre"><font color="#663333" size="32"/></label>)";
constexpr auto RowSwitch =
    R"(<switch id="toggle" alignH="right" alignV="centre" outlineColour="#C79A62" onColour="#F98C1F">ON,OFF</switch>)";
constexpr auto RowCheck = R"(<image id="checked" alignH="right" alignV="centre">32</image>)";
// The order is binding. Page is the index into this table and also the number given to goToPage,
// and the layout lists the pages in this order. A page that is moved here must move in the enum
// too.
constexpr SettingPage SettingPages[] = {
    {"root_list", "設定", "", true},
    {"graphic_list", "アニメ / 画質", RowValue, true},
    {"sound_list", "音", RowSwitch, false},
    {"notification_list", "通知", RowSwitch, false},
    {"stage_quality_list", "画質", RowCheck, false},
    {"animation_list", "家具のアニメ", RowCheck, false},
    {"ad_video_list", "広告", RowSwitch, false},
    {"font_list", "フォント", RowCheck, false},
    {"navigation_bar_list", "ナビゲーションバー", RowCheck, false}};

QString settingsLayout() {
  const QString list = R"(
    <list id="%1" gapV="24" gapH="24" background="#D2F4FF,#FFFFFF" colour="#CCCCCC"
          arrows="%2" seeThrough="true">
      <horizontal><label id="name" alignV="centre"><font color="#663333" size="32"/></label>%3</horizontal>
    </list>)";
  QString lists;
  for (const SettingPage& page : SettingPages) {
    // All three are filled in by one call, so a percent sign within a row end, such as a width,
    // wouldn't be taken for a place to fill.
    lists += list.arg(QString(page.listId), QString(page.hasArrows ? "true" : "false"),
                      QString(page.rowEnd));
  }
  return R"(<pages id="pages">)" + lists + "</pages>";
}

QStringList labelsOf(const std::vector<ClientConfig::Choice>& choices) {
  QStringList labels;
  for (const auto& choice : choices) labels << choice.display;
  return labels;
}

void resetBannerAds() {
  AdBannerManager::instance().reset();
  Toast::show("広告のリセットを行いました", 3);
}

}  // namespace

ClientConfigScene::ClientConfigScene() = default;
ClientConfigScene::~ClientConfigScene() = default;

void ClientConfigScene::initialize() {
  // Kept as it was at the opening, for restartIfNeeded to compare with.
  prevAlwaysShowNavigationBar_ = ClientConfig::instance().alwaysShowNavigationBar;
  constexpr double Lift = 36;  // the company stands between four rows and the foot
  addChild(Art::make("ui/list_page.svg#sky"))->setY(-Lift);
  uiContainer_ = addChildWithMouseEnabled(make<Container>());
  uiContainer_->setY(SettingSceneView::Header);
  view_ = addChild(make<SettingSceneView>());
  view_->closeBtn->sigTouch.addOnce(this, [] { Director::popScene(); });
  view_->btnReturn->sigTouch.add(this, &ClientConfigScene::onReturn);
  view_->btnNotificationHelp->sigTouch.add(
      this, [this] { BgRestrictedHelper::showDetailHelpWebPage(*this); });
  TouchGuard::enableMouseEventWhileActive(this);
  // The lists are built when the scene reaches the stage, which may happen more than once; initUI
  // sees to that.
  sigAddedToStage().add(this, &ClientConfigScene::initUI);
}

void ClientConfigScene::finalize() {
  // UI::clear names no page, so it is called only while this scene's own pages stand.
  if (pages_ && !pages_->isDestroyed()) UI::clear();
  // Closing the scene straight from the navigation bar's page doesn't pass through onArrival, so
  // the check is needed here as well.
  restartIfNeeded();
}

void ClientConfigScene::initUI() {
  // Pages that still stand are kept, or the listeners would be added twice. Destroyed ones are
  // built anew from the present values.
  if (pages_ && !pages_->isDestroyed()) return;
  UI::create(uiContainer_, settingsLayout(), LayoutConst::MAIN_SCREEN_WIDTH,
             LayoutConst::SCREEN_HEIGHT - SettingSceneView::Header - SettingSceneView::Footer);
  pages_ = UI::findViewById<UIPages>("pages");
  view_->tfTitle->setText(SettingPages[Root].title);
  // No slide leads to the first page, so this sets its buttons as an arrival would: both hidden.
  onArrival(Root, Root);

  showRootEntries();
  listOf(Root)->sigClicked().add(this, [this] {
    // The entries are made anew at the tap, and the row's index picks one. That holds because
    // their order depends on the platform alone, not on anything that changes while the scene is
    // open. Nothing opens during a slide or under another scene.
    if (!isTransiting_ && isActive()) rootEntries().at(listOf(Root)->index()).open();
  });
  showGraphicValues();
  listOf(Graphic)->sigClicked().add(
      this, [this] { slideTo(listOf(Graphic)->index() == 0 ? StageQuality : Animation); });
  fillSwitchPages();
  fillChoicePages();
}

Ref<UIList> ClientConfigScene::listOf(Page page) {
  return UI::findViewById<UIList>(SettingPages[page].listId);
}

// Gives the labels and the actions of the first page from one list, so that they can't drift
// apart. Rows shift with the platform: on Android index 3 is the navigation bar and 4 the
// advertisements, while on iOS index 3 is the advertisements.
std::vector<ClientConfigScene::Entry> ClientConfigScene::rootEntries() {
  auto slide = [this](Page page) {
    return Entry{SettingPages[page].title, [=, this] { slideTo(page); }};
  };
  // Read at each call, so showing the entries again is enough after the consent has changed.
  QString consent =
      UserData::viewer()->flags.get(FlagId::AGREE_MONITOR_MESSAGE) ? "同意済み" : "同意していない";
  std::vector<Entry> entries{slide(Graphic), slide(Sound), slide(Notification)};
  if (OsUtil::isAndroid()) entries.push_back(slide(SystemNavigation));
  entries.insert(
      entries.end(),
      {slide(AdVideo),
       {"ぽむる友以外からの行動設定",
        [] { Director::pushScene(make<ConfigActionRestrictionScene>()); }},
       {"ユーザーの名前変更", [] { Director::pushScene(make<EditUserNameScene>()); }},
       {"ぽむるてきろの名前変更", [] { Director::pushScene(make<EditPomulNameScene>()); }},
       {"メッセージに関する同意: " + consent, [this] { changeConsent(); }},
       {"広告リセット", resetBannerAds}});
  if (!OsUtil::isIos()) entries.push_back(slide(Font));
  return entries;
}

void ClientConfigScene::showRootEntries() {
  ValueList rows;
  for (const Entry& entry : rootEntries()) rows.push_back(ValueMap{{"name", entry.label}});
  listOf(Root)->setData(std::move(rows));
}

// Called at the start and again on the way back from either page of choices, because the values at
// the right may have changed there. The x of the labels is set after the data, since it belongs to
// the new rows.
void ClientConfigScene::showGraphicValues() {
  auto row = [](Page page, const QString& value) {
    return ValueMap{{"name", SettingPages[page].title},
                    {"val", StringUtil::fillSpacePrefix(value, 12)}};
  };
  const ClientConfig& config = ClientConfig::instance();
  listOf(Graphic)->setData({row(StageQuality, config.stageQualityDisplayValue()),
                            row(Animation, config.animationDisplayValue())});
  // The toolkit aligns labels of up to six such letters; these end before the arrow by their
  // spaces.
  for (int i : {0, 1}) listOf(Graphic)->findViewById<UILabel>("val", i)->setX(390);
}

void ClientConfigScene::fillSwitchPages() {
  using Flag = bool ClientConfig::*;
  // Makes a switch for a flag kept on the device. Its setter stores the flag, lets it take effect
  // if there is something to apply, and then saves. Without a third argument the flag is only
  // stored.
  auto local = [](const QString& label, Flag flag, void (*apply)(bool) = nullptr) {
    return Switch{label, ClientConfig::instance().*flag, [=](bool on) {
                    ClientConfig::instance().*flag = on;
                    if (apply) apply(on);
                    ClientConfig::instance().save();
                  }};
  };
  // The flags say that sound is on, the managers ask whether it is mute, hence the turn. The music
  // switch also governs the sound of video advertisements.
  auto playMusic = [](bool on) {
    XSoundManager::setMuteBgm(!on);
    AdmobHelper::setVideoMute(!on);
  };
  auto playEffects = [](bool on) { XSoundManager::setMuteSe(!on); };
  fillSwitches(Sound, {local("BGM", &ClientConfig::enableBgm, playMusic),
                       local("SE", &ClientConfig::enableSe, playEffects)});
  fillSwitches(AdVideo, {local("小クラゲぽむる非表示", &ClientConfig::hideMiniKurage)});

  // Makes a switch for a flag in the player's record. The record changes first, because
  // sendNotifications sends the whole configuration from there and not just this flag.
  auto notice = [this](const QString& label, bool NotificationConfig::* flag) {
    return Switch{label, UserData::viewer()->notificationConfig.*flag, [=, this](bool on) {
                    UserData::viewer()->notificationConfig.*flag = on;
                    sendNotifications(on);
                  }};
  };
  fillSwitches(Notification, {notice("バイト終了", &NotificationConfig::workEnd),
                              notice("プレゼントをもらった", &NotificationConfig::present),
                              notice("ぽむる友申請", &NotificationConfig::friendRequest),
                              notice("アプリ更新情報", &NotificationConfig::information),
                              notice("製造終了", &NotificationConfig::makeItemEnd),
                              notice("リマインダー", &NotificationConfig::reminder)});
}

void ClientConfigScene::fillChoicePages() {
  ClientConfig& config = ClientConfig::instance();
  // The picture quality takes effect at the tap; the animation choice is only stored here.
  fillChoices(StageQuality, labelsOf(ClientConfig::stageQualityItems()), config.stageQualityIndex(),
              [&config](int row) {
                config.stageQuality = ClientConfig::stageQualityItems()[row].value;
                RenderQuality::set(RenderQuality::named(config.stageQuality));
              });
  fillChoices(Animation, labelsOf(ClientConfig::animationItems()), config.animationIndex(),
              [&config](int row) { config.animation = ClientConfig::animationItems()[row].value; });

  QStringList fonts = labelsOf(ClientConfig::fontItems());
  // The font is stored as a row number, which may not fit the list: with four fonts, 4 or -1 marks
  // row 0 instead of reaching past the end.
  bool isKnownFont = config.fontIndex >= 0 && config.fontIndex < fonts.size();
  fillChoices(Font, fonts, isKnownFont ? config.fontIndex : 0,
              [&config](int row) { config.fontIndex = row; });
  // Row 0 stands for true, so both directions are turned here: true marks row 0, and a tap on row
  // 1 stores false. The restart waits until he leaves the page.
  fillChoices(SystemNavigation,
              {"常にナビゲーションバーを表示する", "ナビゲーションバーを隠して画面を広くする"},
              config.alwaysShowNavigationBar ? 0 : 1,
              [&config](int row) { config.alwaysShowNavigationBar = row == 0; });
}

void ClientConfigScene::fillSwitches(Page page, const std::vector<Switch>& switches) {
  // A plain pointer, as the listeners below sit on the list's own signals: a Ref held there would
  // keep the list alive in a circle.
  UIList* list = listOf(page).get();
  ValueList rows;
  for (const Switch& one : switches) {
    rows.push_back(ValueMap{{"name", one.label}, {"toggle", one.isOn ? "on" : "off"}});
  }
  // The rows must be there before their switches can be looked up.
  list->setData(std::move(rows));
  for (int row = 0; row < std::ssize(switches); ++row) {
    UISwitch* toggle = list->findViewById<UISwitch>("toggle", row).get();
    toggle->sigChange().add(this, [toggle, one = switches[row]]() mutable {
      // Each listener keeps its own copy of the last state, so a signal that brings no change sets
      // nothing. From on, a signal with on is passed over, and one with off calls set(false) once.
      // For the notifications this saves a needless call to the server.
      if (std::exchange(one.isOn, toggle->state()) != toggle->state()) one.set(toggle->state());
    });
  }
  // A tap beside the switch, anywhere on its row, is handed on to it.
  list->sigClicked().add(
      this, [list] { list->findViewById<UISwitch>("toggle", list->index())->change(); });
}

// Fills a page on which one row at a time is chosen. The check marks are made here and kept in the
// order of the rows, so that a tap can move the mark without filling the list again.
void ClientConfigScene::fillChoices(Page page, const QStringList& labels, int chosen,
                                    const std::function<void(int)>& choose) {
  UIList* list = listOf(page).get();
  ValueList rows;
  std::vector<Ref<Node>> checks;
  for (const QString& label : labels) {
    checks.push_back(Art::make("etc/check.svg"));
    rows.push_back(ValueMap{{"name", label}, {"checked", checks.back()}});
  }
  list->setData(std::move(rows));
  for (int row = 0; row < labels.size(); ++row) checks[row]->setVisible(row == chosen);
  // The listener carries the chosen row along from tap to tap. With 0 chosen, a tap on 2 hides
  // mark 0, shows mark 2, calls choose(2) and saves; another tap on 2 does nothing. Saving has to
  // come last, as choose is what writes the value.
  list->sigClicked().add(this, [=]() mutable {
    if (list->index() == chosen) return;
    checks.at(std::exchange(chosen, list->index()))->setVisible(false);
    checks.at(chosen)->setVisible(true);
    choose(chosen);
    ClientConfig::instance().save();
  });
}

void ClientConfigScene::slideTo(Page page) {
  // From here until onArrival further turns are ignored, so that a quick second tap can't start
  // another slide from a page that is still moving.
  if (std::exchange(isTransiting_, true)) return;
  // Taken before the turn, while it is still the old page. The direction follows the numbers:
  // going to a later page slides left, coming back slides right.
  auto from = static_cast<Page>(pages_->pageNumber());
  pages_->goToPage(page, page > from ? UIPages::SLIDE_LEFT : UIPages::SLIDE_RIGHT);
  view_->tfTitle->setText(SettingPages[page].title);
  // Both buttons are away during the slide, and onArrival shows those that the new page needs.
  view_->btnReturn->setVisible(false);
  view_->btnNotificationHelp->setVisible(false);
  delay(this, SettingPageTurn, [=, this] { onArrival(from, page); });
}

void ClientConfigScene::onReturn() {
  // Quality and animation were opened from the graphics page and lead back there; the other pages
  // lead to the first one.
  if (pages_->pageNumber() != StageQuality && pages_->pageNumber() != Animation) {
    return slideTo(Root);
  }
  // Done before the slide, so that the page comes in with the new values.
  showGraphicValues();
  slideTo(Graphic);
}

// Ends a turn: it allows the next one, sets the buttons for the page, and does what leaving the
// old page or reaching the new one asks for.
void ClientConfigScene::onArrival(Page from, Page page) {
  isTransiting_ = false;
  view_->btnReturn->setVisible(page != Root);
  view_->btnNotificationHelp->setVisible(page == Notification && !OsUtil::isIos());
  // Checked on leaving and not at the tap, so he can try both rows and go back to the first
  // without any restart.
  if (from == SystemNavigation) restartIfNeeded();
  if (page != Font) return;
  TamveloDialog::showAlert(
      "",
      "フォントは基本的には自動を設定することをおすすめしています。\n文字化けをした場合などにフォントを変更することで改善する可能性があります。");
}

// Sends the player's notification settings. When one was turned on, it also brings back the help
// about background limits, even if that had been disabled, and shows it where the device has such
// limits.
void ClientConfigScene::sendNotifications(bool wasTurnedOn) {
  if (wasTurnedOn) {
    ClientConfig::instance().disableBgRestrictHelp = false;
    ClientConfig::instance().save();
  }
  if (wasTurnedOn && BgRestrictedHelper::isRestrected()) {
    // The lists stay dead while the help is open. The sending below doesn't wait for it.
    setListsEnabled(false);
    BgRestrictedHelper::showHelp(*Director::topLayerSprite(), false, this).then(this, [this] {
      setListsEnabled(true);
    });
  }
  HandleFutureUtil::syncNoTimeout(
      $userData().updateNotificationConfig(UserData::viewer()->notificationConfig));
}

// Lets him choose again about the monitoring of messages and sends the answer. The lists are dead
// from here until it has all ended.
void ClientConfigScene::changeConsent() {
  setListsEnabled(false);
  auto showAnswer = [this] {
    showRootEntries();
    setListsEnabled(true);
  };
  WinAgreeMessageMonitoring::rechoice(*this)
      .chain(this,
             [](const AgreeMessageMonitoringResult& answer) {
               return HandleFutureUtil::syncNormal($message().updateAgreeMonitoring(answer.agreed));
             })
      .then(
          this,
          [showAnswer] {
            Toast::show("変更しました。", 1);
            // Success and failure both end in showAnswer: otherwise the lists would stay dead
            // after an error. It reads the flag again, so the row shows what the record holds and
            // not what he tapped.
            showAnswer();
          },
          showAnswer);
}

void ClientConfigScene::setListsEnabled(bool enabled) {
  // Both are switched, for the container itself and for what lies in it. The view's buttons are
  // outside, so he can still go back or close.
  uiContainer_->setMouseEnabled(enabled);
  uiContainer_->setMouseChildren(enabled);
}

// Compares with the state at the opening, so switching there and back again asks for nothing.
// Leaving the page and closing the scene both come here, and the flag lets the message appear
// once.
void ClientConfigScene::restartIfNeeded() {
  if (ClientConfig::instance().alwaysShowNavigationBar == prevAlwaysShowNavigationBar_) return;
  if (std::exchange(hasAskedForRestart_, true)) return;
  TamveloDialog::showAlert(
      "再起動してください",
      "ナビゲーションバーに関する設定が変更されたため、アプリを一度終了します。再起動してください。")
      .then(app(), [] { AppTerminater::exit(); });
}
