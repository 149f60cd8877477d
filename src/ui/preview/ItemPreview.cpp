/*
 * Presents a piece of equipment and adds its tags below, and for a Christmas tree the names of its
 * decorations.
 */
#include "ui/preview/ItemPreview.h"

#include "helper/item/XmasTreeHelper.h"
#include "helper/party/PartyHelper.h"
#include "service/LoaderService.h"
#include "zel/display/text/FTETextFieldBuilder.h"

void ItemPreview::setUp() {
  RoomScalePreview::setUp();
  double explained =
      present(info_, $loader().createLoader(info_), showExplain_ || PartyHelper::isUnlockParty());
  showTags();
  // The names are placed 8 beyond the value that present returned.
  if (XmasTreeHelper::isTree(info_)) XmasTreeHelper::addTreeDecoNames(this, explained + 8);
}

void ItemPreview::showTags() {
  QString tags;
  // Tags "a" and "b" become "[a] [b] "; without tags the heading is left out too.
  for (const QString& tag : info_->getTags()) tags += "[" + tag + "] ";
  if (tags.isEmpty()) return;
  FTETextFieldBuilder::build("特徴\n" + tags)
      .width(400)
      .alignRight()
      .multiline()
      .leading(10)
      .color(0xFFFFFF)
      .pos(542, 558)
      .addTo(foot());
}
