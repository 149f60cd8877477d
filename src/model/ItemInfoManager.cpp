/*
 * Holds the item catalogue by id and answers searches over it. `parse` builds a catalogue from a
 * reply and has `findOutMore` drop null entries and collect derived ids; the searches rely on
 * this, as they dereference entries unchecked. Apart from those by name and by keyword, they hand
 * a test to `findItemInfo`, which walks the whole map. The keyword search scores and sorts its
 * candidates instead. One catalogue is current at a time, and `setCurrent` replaces it as a whole.
 */
#include "model/ItemInfoManager.h"

#include <algorithm>
#include <unordered_map>

#include "model/ScoreAndValue.h"
#include "model/itemInfo/ItemInfoEvent.h"
#include "model/itemInfo/ItemInfoMaterial.h"
#include "model/itemInfo/ItemInfoRecipe.h"
#include "model/itemInfo/ItemInfoVipShop.h"
#include "model/itemInfo/equipment/ItemInfoCd.h"
#include "platform/base/Guard.h"
#include "zel/time/GameClock.h"

namespace {

using Infos = ItemInfoManager::Infos;
using Classes = ItemInfoManager::Classes;

// Returned as a changeable reference so that `setCurrent` can put another catalogue in. It starts
// with an empty one, never with null.
Ref<ItemInfoManager>& used() {
  static Ref<ItemInfoManager> catalogue = make<ItemInfoManager>();
  return catalogue;
}

/// Whether an entry is of one of the classes. There are thousands of entries, but few classes, so
/// each class is looked at once.
class IsOneOf {
 public:
  explicit IsOneOf(const Classes& classes) : classes_(classes) {}

  bool operator()(const ItemInfo& info) {
    // One lookup both finds a known answer and makes room for a new one, which is filled in just
    // below.
    auto [known, isNew] = answers_.try_emplace(&info.classInfo());
    if (isNew) {
      // An empty list of classes lets no entry through.
      known->second = std::any_of(classes_.begin(), classes_.end(),
                                  [&](const ClassInfo* each) { return each->isInstance(info); });
    }
    return known->second;
  }

 private:
  // Only a reference: the caller's list must outlive this object.
  const Classes& classes_;
  std::unordered_map<const ClassInfo*, bool> answers_;
};

bool hasAny(const std::vector<int>& indexes, const std::vector<bool>& wanted) {
  return std::any_of(indexes.begin(), indexes.end(), [&](int index) {
    // Indexes come with the entries, and one outside the tag list counts as no hit instead of
    // reading past the end.
    return index >= 0 && index < std::ssize(wanted) && wanted[index];
  });
}

bool takesCharaCoin(const ItemInfoRecipe& recipe, const ItemInfoManager& catalogue) {
  return std::any_of(recipe.needItems.begin(), recipe.needItems.end(), [&](const Ref<Item>& item) {
    // Needed items that are null, or aren't materials, are passed over.
    auto material = item ? catalogue.getItemInfo<ItemInfoMaterial>(item->itemInfoId) : nullptr;
    return material && material->isCharaCoin();
  });
}

/// The pieces between the marks, empty ones included.
std::vector<QString> wordsOf(const QString& keyword) {
  static const QString marks = QStringLiteral(" \u3000、,・");
  QString text = keyword;
  text.replace(QStringLiteral("¥t"), " ");
  // Starting with one empty word keeps `back` valid. "a、b" gives a and b, while two marks in a row
  // leave an empty word between them.
  std::vector<QString> words(1);
  for (QChar c : text) {
    marks.contains(c) ? words.emplace_back() : words.back().append(c);
  }
  return words;
}

/// How well entries fit one word of a search.
class WordScore {
 public:
  static constexpr int Miss = 0;

  WordScore(const QString& word, const std::vector<QString>& tags)
      : word_(word),
        meansCd_(isAmong({u"BGM", u"CD", u"音楽", u"ＢＧＭ", u"ＣＤ"})),
        meansMaterial_(isAmong({u"素材", u"そざい"})) {
    // The tags are compared with the word once, here, so that `of` needs only to look up an
    // entry's indexes.
    exactTag_.resize(tags.size());
    partialTags_.resize(tags.size());
    auto exact = std::find(tags.begin(), tags.end(), word);
    if (exact != tags.end()) exactTag_[exact - tags.begin()] = true;
    for (size_t i = 0; i < tags.size(); ++i) partialTags_[i] = tags[i].contains(word);
  }

  // The first test that holds decides, and they run from the highest score down; nothing is added
  // up. For the word "Chair", an entry named "Red Chair" in the series "Chair" gets 50, not 60.
  int of(const ItemInfo& info) const {
    if (meansCd_ && isA<ItemInfoCd>(info)) return 100;
    if (meansMaterial_ && isA<ItemInfoMaterial>(info)) return 100;
    if (!info.name.isNull() && info.name == word_) return 100;
    if (!info.series.isNull() && info.series == word_) return 50;
    if (hasAny(info.searchTagIndexes, exactTag_)) return 10;
    if (holds(info.name)) return 10;
    if (holds(info.series)) return 5;
    if (holds(info.explain)) return 4;
    if (hasAny(info.searchTagIndexes, partialTags_)) return 3;
    return Miss;
  }

 private:
  bool isAmong(std::initializer_list<QStringView> words) const {
    return std::find(words.begin(), words.end(), QStringView(word_)) != words.end();
  }
  template <class T>
  static bool isA(const ItemInfo& info) {
    return dynamic_cast<const T*>(&info) != nullptr;
  }
  // Every text contains the empty word, so an empty piece of the keyword gives at least 10 to each
  // entry whose name isn't null and drops none of those.
  bool holds(const QString& text) const { return !text.isNull() && text.contains(word_); }

  // Must stay declared before the two flags, because `isAmong` reads it while they are being
  // initialised. The word itself must outlive the score.
  const QString& word_;
  bool meansCd_, meansMaterial_;
  std::vector<bool> exactTag_, partialTags_;
};

}  // namespace

// This refers to the slot itself and shows the new catalogue after a `setCurrent`. Copy the `Ref`
// to keep working with one catalogue.
const Ref<ItemInfoManager>& ItemInfoManager::current() {
  return used();
}

void ItemInfoManager::setCurrent(const Ref<ItemInfoManager>& catalogue) {
  // Null puts in an empty catalogue, so callers of `current` needn't check for null.
  used() = catalogue ? catalogue : make<ItemInfoManager>();
}

Result<Ref<ItemInfoManager>> ItemInfoManager::parse(const QByteArray& reply) {
  auto catalogue = Json::parse<Ref<ItemInfoManager>>(reply);
  if (!catalogue) return catalogue;
  // A reply can be read without an error and still hold null, which is made an error here so that
  // success always brings a catalogue.
  if (!*catalogue) return Error(Error::Kind::Data, "the answer holds no item catalogue");
  (*catalogue)->findOutMore();
  return catalogue;
}

void ItemInfoManager::findOutMore() {
  // This must come first, since the search below dereferences each entry. Clearing the lists lets
  // the method run again without doubling the ids.
  std::erase_if(itemInfoMap, [](const auto& entry) { return !entry.second; });
  valuableMaterialIds.clear();
  recipeIdsByMuseumDonation.clear();
  for (const auto& material : findItemInfoByType<ItemInfoMaterial>()) {
    if (material->materialType == ItemInfoMaterial::TYPE_VALUABLES) {
      valuableMaterialIds.push_back(material->id);
    }
    for (const Ref<MuseumBonus>& step : material->bonus) {
      // Only steps that give a recipe are kept. A recipe given by two steps is listed twice.
      if (!step || !step->bonus || !ItemInfoRecipe::isRecipe(step->bonus->itemInfoId)) continue;
      recipeIdsByMuseumDonation.push_back(step->bonus->itemInfoId);
    }
  }
}

Ref<ItemInfo> ItemInfoManager::getItemInfo(int id) const {
  auto found = itemInfoMap.find(id);
  return found == itemInfoMap.end() ? nullptr : found->second;
}

Infos ItemInfoManager::findItemInfo(const std::function<bool(const ItemInfo&)>& test) const {
  Infos found;
  bool done = Guard::run("item search", [&] {
    for (const auto& [id, info] : itemInfoMap) {
      if (test(*info)) found.push_back(info);
    }
  });
  // A search that breaks off gives nothing, rather than the part found so far.
  return done ? found : Infos();
}

Infos ItemInfoManager::findItemInfoByType(const ClassInfo& type) const {
  return findItemInfo([&](const ItemInfo& info) { return type.isInstance(info); });
}

Infos ItemInfoManager::findItemInfoByParam(const QString& param, const ClassInfo* type) const {
  return findItemInfo([&](const ItemInfo& info) {
    // A null `type` admits all classes.
    return (!type || type->isInstance(info)) && info.getParams().contains(param);
  });
}

Infos ItemInfoManager::searchItemInfo(const QString& tag, const ColorInfo* color,
                                      const ClassInfo* type) const {
  // -1 stands for any colour.
  return searchItemInfo2(tag, color ? color->id : -1, type);
}

Infos ItemInfoManager::searchItemInfo2(const QString& tag, int colorId,
                                       const ClassInfo* type) const {
  auto known = std::find(searchTags.begin(), searchTags.end(), tag);
  // A tag that isn't in `searchTags` gives -1 and then doesn't narrow the search: an unknown tag
  // with colour 3 finds all entries of colour 3, not none.
  int index = known == searchTags.end() ? -1 : static_cast<int>(known - searchTags.begin());
  return findItemInfo([&](const ItemInfo& info) {
    const std::vector<int>& tags = info.searchTagIndexes;
    if (index >= 0 && std::find(tags.begin(), tags.end(), index) == tags.end()) return false;
    return (colorId < 0 || info.searchColor == colorId) && (!type || type->isInstance(info));
  });
}

Infos ItemInfoManager::findEventItemByEventName(const QString& eventName) const {
  return findItemInfo([&](const ItemInfo& info) {
    auto event = dynamic_cast<const ItemInfoEvent*>(&info);
    return event && event->eventName == eventName;
  });
}

Infos ItemInfoManager::findItemInfoBySeries(const QString& series) const {
  return findItemInfo([&](const ItemInfo& info) { return info.series == series; });
}

Infos ItemInfoManager::findItemInfoBySeries(const QString& series, const Classes& classes) const {
  // Made outside the test and captured by reference, so that one set of remembered answers serves
  // the whole walk.
  IsOneOf fits(classes);
  return findItemInfo([&](const ItemInfo& info) { return info.series == series && fits(info); });
}

Infos ItemInfoManager::findItemInfoByColor(const ColorInfo& color) const {
  return searchItemInfo({}, &color);
}

Infos ItemInfoManager::findItemInfoByColor(const ColorInfo& color, const Classes& classes) const {
  IsOneOf fits(classes);
  return findItemInfo(
      [&](const ItemInfo& info) { return info.searchColor == color.id && fits(info); });
}

Infos ItemInfoManager::findItemInfoByShopLevel(int shopLevel) const {
  return findItemInfo([&](const ItemInfo& info) {
    // Recipes are left out even if their shop level matches; the next method finds them by
    // `unlockLevel`, a field of their own.
    return info.unlockShopLevel == shopLevel && !dynamic_cast<const ItemInfoRecipe*>(&info);
  });
}

Infos ItemInfoManager::findItemInfoRecipeByUnlockLevel(int level, bool includeLimited,
                                                       bool excludeCharaItems) const {
  // Taken once, so that all recipes are judged by the same moment.
  const QDateTime now = GameClock::now();
  return findItemInfo([&](const ItemInfo& info) {
    auto recipe = dynamic_cast<const ItemInfoRecipe*>(&info);
    if (!recipe || recipe->unlockLevel != level) return false;
    bool isAvailable = recipe->isUnlocked() && recipe->isDuring(now);
    // Only recipes available now are dropped for their coins; the others go on to the tests below.
    if (excludeCharaItems && isAvailable && takesCharaCoin(*recipe, *this)) return false;
    // For limited recipes `includeLimited` alone decides, whatever their dates. The others must
    // have no end date, and a start that is past or not set.
    if (recipe->isLimited()) return includeLimited;
    return !recipe->endDate.isValid() && (!recipe->startDate.isValid() || now > recipe->startDate);
  });
}

Ref<ItemInfo> ItemInfoManager::findItemInfoByName(const QString& name, const ClassInfo* type,
                                                  bool allowRecipe, bool allowVipShop) const {
  for (const auto& [id, info] : itemInfoMap) {
    if (info->name != name) continue;
    // A given `type` decides alone, and the two `allow` switches then have no effect. Entries can
    // share a name, so the walk goes on after one that doesn't fit.
    bool fits = type ? type->isInstance(*info)
                     : (allowRecipe || !info.as<ItemInfoRecipe>()) &&
                           (allowVipShop || !info.as<ItemInfoVipShop>());
    if (fits) return info;
  }
  return nullptr;
}

// An entry must match every word, and its scores add up. For "red chair", one named "red seat" in
// the series "chair" gets 10 and 50, so 60; one that matches only "red" is dropped at the second
// word.
Infos ItemInfoManager::findItemInfoByKeyword(const QString& keyword, const Classes& classes) const {
  std::vector<ScoreAndValue<const Ref<ItemInfo>*>> left;
  IsOneOf fits(classes);
  for (const auto& [id, info] : itemInfoMap) {
    // The pointer leads into the map itself, so the loop must bind by reference, and the map
    // mustn't change before the results are copied out.
    if (fits(*info)) left.push_back({0, &info});
  }
  for (const QString& word : wordsOf(keyword)) {
    WordScore score(word, searchTags);
    // The test also adds the score, so each remaining candidate carries its sum on to the next
    // word.
    std::erase_if(left, [&](auto& candidate) {
      int more = score.of(**candidate.value);
      candidate.score += more;
      return more == WordScore::Miss;
    });
  }
  // A stable sort keeps entries of equal score in the order of the map.
  std::stable_sort(left.begin(), left.end(),
                   [](const auto& a, const auto& b) { return a.score > b.score; });
  Infos found;
  for (const auto& [score, info] : left) found.push_back(*info);
  return found;
}
