#pragma once

#include "scenes/travel/ChoicedTravel.h"
#include "zel/core/Scene.h"

class UIList;

/// The list of those who could come along, with what they wish for from that place. It puts the
/// one who is tapped into the record's slot `lastIndex`, and pops nothing.
class SelectTravelMemberScene : public Scene {
 public:
  SelectTravelMemberScene(Ref<ChoicedTravel> record, std::vector<Ref<UserData>> candidates);
  ~SelectTravelMemberScene() override;

  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override;
  void finalize() override;

 private:
  void buildList();
  void addPictures();
  void choose(const Ref<UserData>& user);
  void leave();

  Ref<ChoicedTravel> record_;
  std::vector<Ref<UserData>> users_;  // one for each row
  Ref<Container> listContainer_;
  Ref<UIList> list_;
  bool isLeaving_ = false;
};
