#pragma once

#include "async/Future.h"
#include "zel/core/Scene.h"

class ChangeValues;
class ItemInfo;
class PlayerView;
class UserData;

/// For those who build the game: the player's record as the server has it, with food and strokes
/// that change it, and a search through the item catalogue. It signs in and loads the tables by
/// itself, so it also works as the first screen.
class PlayerScene : public Scene {
 public:
  bool isSupportedWideScreen() const override { return true; }

 protected:
  void initialize() override;

 private:
  Future<Ref<UserData>> load();
  void showPlayer();
  void feed();
  void stroke();
  void change(const Future<Ref<ChangeValues>>& call);

  void addSearch();
  void search(const QString& keyword);
  void addResult(const ItemInfo& item, int index);

  Ref<PlayerView> view_;
  Ref<Container> results_;
};
