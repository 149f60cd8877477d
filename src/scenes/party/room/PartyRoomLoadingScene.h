#pragma once

#include "scenes/party/room/PartyRoomScene.h"
#include "scenes/room/RoomLoadingBaseScene.h"

/// Loads the party room with those characters that its first mode shows, and makes one flat picture
/// of it. Behind the result and the choice of presents that is blurred.
class PartyRoomLoadingScene : public RoomLoadingBaseScene {
 public:
  explicit PartyRoomLoadingScene(bool invisibleCloseButton);

 protected:
  Ref<UserData> userData() const override;
  Equipments equipments() const override { return PartyHelper::slot()->equipments; }
  DecoLayout decoLayout() const override { return PartyHelper::slot()->decoLayout; }
  bool needChara() const override { return params_->mode != PartyHelper::Mode::Waiting; }

  AnyFuture load() override;
  std::vector<AnyFuture> createItemFutures() override;
  Steps preparations() override;
  Ref<RoomParams> createParams() override;
  void transitScene(const Ref<RoomParams>& params) override;
  bool retry() override;

 private:
  void loadCharas(std::vector<Ref<Loader>>& clips, const char* typeName,
                  std::vector<AnyFuture>& futures);
  Ref<Bitmap> flattenRoom();

  Ref<PartyRoomParams> params_ = make<PartyRoomParams>();  // fills as things come
};
