#pragma once

#include "platform/art/ArtNode.h"
#include "platform/display/Container.h"

/// A background with `data-corners` as it stands in the tree. Setting its width or height stretches
/// its middle, where any other node would be scaled; its parts stay the same objects. Only what is
/// too small for its own corners is scaled down.
class StretchedArt : public Container, public ArtPart {
 public:
  void setWidth(double width) override;
  void setHeight(double height) override;

  void onArtBuilt(const ArtNode& art) override;

 private:
  void collect(const ArtNode& art, const Container& built);
  void reshape(const ArtNode& art, size_t& next);
  void resize(QSizeF size);

  ArtNode::Stretch stretch_;
  QSizeF overhang_;  // by how much outlines and shadows reach beyond the size
  QSizeF artScale_;
  std::vector<Ref<Node>> parts_;  // parents before their children
};
