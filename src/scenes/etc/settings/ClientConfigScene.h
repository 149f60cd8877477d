#pragma once

#include <QStringList>

#include "zel/core/Scene.h"

class SettingSceneView;
class UIList;
class UIPages;

/// The settings: a list of matters, from which pages of switches and choices slide in. What belongs
/// to the device is saved at every change and takes effect at once, but for the navigation bar,
/// which needs the game to be started anew.
class ClientConfigScene : public Scene {
 public:
  ClientConfigScene();
  ~ClientConfigScene() override;

 protected:
  void initialize() override;
  void finalize() override;

 private:
  /// In the order of the layout.
  enum Page : std::uint8_t {
    Root,
    Graphic,
    Sound,
    Notification,
    StageQuality,
    Animation,
    AdVideo,
    Font,
    SystemNavigation
  };
  struct Entry {
    QString label;
    std::function<void()> open;
  };
  struct Switch {
    QString label;
    bool isOn;
    std::function<void(bool)> set;
  };

  void initUI();
  std::vector<Entry> rootEntries();
  void showRootEntries();
  void showGraphicValues();
  void fillSwitchPages();
  void fillChoicePages();
  static Ref<UIList> listOf(Page page);
  void fillSwitches(Page page, const std::vector<Switch>& switches);
  void fillChoices(Page page, const QStringList& labels, int chosen,
                   const std::function<void(int)>& choose);

  void slideTo(Page page);
  void onReturn();
  void onArrival(Page from, Page page);
  void sendNotifications(bool wasTurnedOn);
  void changeConsent();
  void setListsEnabled(bool enabled);
  void restartIfNeeded();

  Ref<SettingSceneView> view_;
  Ref<Container> uiContainer_;
  Ref<UIPages> pages_;
  bool isTransiting_ = false;
  bool prevAlwaysShowNavigationBar_ = false, hasAskedForRestart_ = false;
};
