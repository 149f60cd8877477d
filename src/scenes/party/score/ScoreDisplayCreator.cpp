/*
 * Turns a party name's score into a table of guests and their points. Direct guest entries and
 * parameter entries are first flattened into one list of guest and points, which is sorted and
 * then written row by row. A last row carries the points that hold for anyone not listed.
 */
#include "scenes/party/score/ScoreDisplayCreator.h"

#include "helper/party/GuestHelper.h"
#include "helper/party/PartyEventUtil.h"
#include "helper/party/PartyHelper.h"
#include "model/itemInfo/ItemInfoHatena.h"
#include "scenes/party/GuestButton.h"
#include "scenes/party/score/PartyNameTable.h"
#include "ui/item/ItemIcon.h"

namespace {

struct GuestPoints {
  Ref<GuestInfo> guest;
  int points;
};

std::vector<GuestPoints> guestPointsOf(const Score& score) {
  std::vector<GuestPoints> rows;
  // An id that leads to no known guest is dropped without a row.
  for (const GuestValue& entry : score.guests) {
    if (auto guest = GuestInfo::getGuestById(entry.guestId)) rows.push_back({guest, entry.value});
  }
  // A parameter's points go to each event guest with that key, so one entry may give several rows.
  // A guest who also has an entry of his own gets a second row, as the two aren't summed.
  for (const ParameterValue& entry : score.parameters) {
    for (const Ref<GuestInfo>& guest : PartyEventUtil::getEventGuests()) {
      if (guest->paramKey == entry.key) rows.push_back({guest, entry.value});
    }
  }
  // Stable, so that among equal points the guests' own entries stay before those that came by a
  // parameter.
  std::ranges::stable_sort(rows, std::greater(), &GuestPoints::points);
  return rows;
}

Ref<Container> addScoreRow(PartyNameTable& table, const QString& who, int points) {
  Ref<Container> row = table.addRow(who);
  auto text = $(PartyNameTable::createText("+" + QString::number(points))).x(280).addTo(row);
  text->find<Text>("field")->setColor(0x339900);
  return row;
}

void addGuestScoreRow(PartyNameTable& table, const Ref<GuestInfo>& guest, int points) {
  Ref<PartyEventData> progress = PartyHelper::currentEventData();
  // Without event data the guest counts as not met, and his name and picture stay hidden.
  bool isMet = progress && GuestHelper::checkFoundGuest(*progress->getGuestById(guest->id));
  auto row =
      addScoreRow(table, PartyNameTable::blanks(4) + (isMet ? guest->name : "？？？？？"), points);
  if (isMet) {
    $(make<party::GuestButton>(guest, false, 40, 0, 0)).enabled(false).pos(0, -6).addTo(row);
  } else {
    $(make<ItemIcon>(make<ItemInfoHatena>(), 40)).pos(0, -6).addTo(row);
  }
}

}  // namespace

Ref<Container> ScoreDisplayCreator::createScoreDisplay(const Score& score) {
  auto table = make<PartyNameTable>();
  for (const auto& [guest, points] : guestPointsOf(score)) addGuestScoreRow(*table, guest, points);
  // The label is chosen before this row is added, so zero children means that no guest was listed:
  // the row then speaks of anybody, otherwise of the rest.
  addScoreRow(*table, table->numChildren() == 0 ? "誰でも" : "それ以外", score.none);
  return table;
}
