/*
 * Turns one JSON entry of the action history into an object of the class that its "type" names,
 * and resolves ids in such entries through the master. Reading takes three steps: `kindNamed`
 * picks the record type, that type creates the object, and `StrictReading` fills its fields from
 * the same JSON as text. The look-ups at the end ask `Master` anew at each call, since the entries
 * hold only ids.
 */
#include "model/history/History.h"

#include <QJsonDocument>

#include "model/Lookups.h"
#include "model/Master.h"
#include "model/guest/PartyManager.h"
#include "model/history/HistoryKinds.h"
#include "quorbi/model/ReplyParser.h"
#include "zel/core/Console.h"

namespace {

template <class... Kinds>
std::map<QString, const RecordType*> byName() {
  return {{recordType<Kinds>().name, &recordType<Kinds>()}...};
}

const RecordType& kindNamed(const QString& name) {
  // Built at the first call and kept. A class left out here is read as a plain `History`, without
  // its own fields.
  static const auto kinds =
      byName<HistoryEatSelf, HistoryBathSelf, HistoryStrokeSelf, HistoryTalk, HistoryStrokeOther,
             HistoryStrokeOthers, HistoryMakeItemStart, HistoryMakeItemCancel,
             HistoryMakeItemComplete, HistoryMakeItemShorten, HistoryExpandMaxMaterialNum,
             HistoryDiscardMaterials, HistoryMuseumDonate, HistoryWorkStart, HistoryWorkCancel,
             HistoryWorkComplete, HistoryTravelStart, HistoryTravelCancel, HistoryTravelComplete,
             HistoryExpandGiftBagSize, HistoryPartyStart, HistoryPartyComplete, HistoryGuestStroke,
             HistoryBuyItem, HistoryRefreshShop, HistoryUseFushigi, HistoryHoldItem,
             HistoryPurchase, HistoryFriendPointRecovery, HistoryBotta, HistoryPlaySlot,
             HistoryKmoneyExpired, HistoryOpenPresents, HistorySendPresent, HistoryAgreeMonitoring,
             HistoryWishItem, HistoryWishItems, HistoryLoginStamp, HistoryActivateCode,
             HistoryFourkomaBonus, HistoryFourkomaShare, HistoryReward, HistoryContestBonus,
             HistoryGeneral, HistoryHidden>();
  auto found = kinds.find(name);
  return found == kinds.end() ? recordType<History>() : *found->second;
}

/// Other records pass over a value that doesn't fit. An entry would then tell what never happened.
struct StrictReading {
  const RecordType& type;
  char* record;

  static bool read(FieldSource& source, void* into) {
    return reply_detail::readElements(
        source, FieldSource::Kind::Map,
        [self = static_cast<StrictReading*>(into)](const QString& key, FieldSource& value) {
          for (const RecordType::Field& field : self->type.fields) {
            if (field.name == key) return field.read(value, self->record + field.offset);
          }
          // A key without a field, such as "type" itself, fails nothing as long as its value can
          // be read.
          return value.json() != nullptr;
        });
  }
};

}  // namespace

Ref<History> History::parse(const QJsonValue& json) {
  const RecordType& type = kindNamed(json["type"].toString());
  Ref<Object> entry = type.create();
  StrictReading reading{type, static_cast<char*>(type.recordOf(entry.get()))};
  QByteArray text = QJsonDocument(json.toObject()).toJson(QJsonDocument::Compact);
  // `toObject` makes an empty object of any other value. Without the check for an object, a null
  // or a string would become an entry full of defaults.
  if (json.isObject() && Json::parse(text, &reading, StrictReading::read)) {
    return entry.as<History>();
  }
  Console::log("history: can't read a " + type.name);
  return nullptr;
}

Ref<ItemInfoRecipe> AbstractHistoryMakeItem::recipeInfo() const {
  return Master::getItemInfoById(recipeId).as<ItemInfoRecipe>();
}

Ref<WorkInfo> AbstractHistoryWork::workInfo() const {
  return Master::getWorkInfoById(workInfoId);
}

QString AbstractHistoryWork::fullWorkName() const {
  QString name = nameOrUnknown(workInfo(), workInfoId);
  // Asked first, so it wins when both flags are set.
  if (petitCoop) return name + "のプチ協力バイト";
  return coop ? name + "の協力バイト" : name;
}

Ref<TravelInfo> AbstractHistoryTravel::travelInfo() const {
  return Master::getTravelInfoById(travelInfoId);
}

QString AbstractHistoryParty::partyName() const {
  Ref<PartyEventInfo> event = Master::partyManager()->getEventInfoById(eventId);
  return nameOrUnknown(event ? event->getPartyNameInfo(partyNameId) : nullptr, partyNameId);
}
