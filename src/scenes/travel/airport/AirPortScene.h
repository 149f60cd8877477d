#pragma once

#include "scenes/travel/TravelStage.h"
#include "scenes/travel/airport/AirportRules.h"

class AirportSceneView;
class ChoicedTravel;
class KurageSerifUpdator;
class ScheduleWindow;
class TmButton;
class TravelInfoButton;
class TravelInfoPanel;
class TravelMiniKurage;
class ValentineEventMiniPanel;
class XSound;

/// Where outings begin: the player picks a destination, a way to pay and two companions, and sees
/// the three off. Its data have the creature's "clothes", loaded.
class AirPortScene : public TravelStage {
 public:
  static constexpr int BUTTON_NUM = 4;

  AirPortScene();
  ~AirPortScene() override;

  bool globalTabVisibleOnNarrowScreen() const override { return false; }

  // For the script of the departure.
  void addSkipButton(std::function<void()> skip);
  /// The skip button goes, and the navigation bar may work again.
  void endDeparture();

 protected:
  void initialize() override;
  void finalize() override;

 private:
  void initializeHeader();
  void initializeDestinations();
  void refreshCounters();
  void showPage(int page);

  void refreshInfoPanel(const Ref<TravelInfo>& info);
  void createInfoPanel();
  void refreshSchedule();
  void closeInfoPanel();

  void showMiniKurage();
  void hideMiniKurage(bool resumeKurageSerifu = true);
  void offerFreeTravel();

  // The departure, in `AirPortSceneDeparture.cpp`.
  void onGo(AirportRules::Fare fare);
  void choiceMember();
  void prepareTravel(const Ref<ChoicedTravel>& record);
  void addCharas(const ChoicedTravel& record, const std::array<Ref<Loader>, 2>& clothes);
  void executeScript(const Ref<ChoicedTravel>& record);

  std::vector<Ref<TravelInfo>> travelInfos_;
  int curPage_ = 0;
  Ref<TravelInfo> selectedInfo_;
  bool byKmoney_ = false;

  Ref<AirportSceneView> view_;
  std::vector<Ref<TravelInfoButton>> buttons_;
  Ref<TravelInfoPanel> panel_;
  Ref<ValentineEventMiniPanel> valentinePanel_;
  Ref<ScheduleWindow> schedule_;
  Ref<KurageSerifUpdator> serif_;
  Ref<TravelMiniKurage> miniKurage_;
  Ref<Node> finger_;
  Ref<TmButton> skipButton_;
  Ref<XSound> bgm_;
};
