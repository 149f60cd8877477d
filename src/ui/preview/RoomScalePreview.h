#pragma once

#include "model/itemInfo/ItemInfo.h"
#include "platform/clip/Loader.h"
#include "ui/preview/Preview.h"

/// A preview of something as large as it is in the room, with the strip of its series below.
class RoomScalePreview : public Preview {
 public:
  void dispose() override;

 protected:
  RoomScalePreview() : Preview(0.6) {}
  /// Gives back how far down the explanation reaches.
  double present(const Ref<ItemInfo>& info, const Ref<Loader>& loader, bool showExplain);
  /// For words at the lower edge, which can be read there whatever the screen has written.
  const Ref<Container>& foot();

 private:
  void showItem(const Ref<ItemInfo>& info);
  void placeAsInRoom(Container& holder, double roomHeight);

  Ref<Loader> loader_;
  Ref<Container> foot_;
};
