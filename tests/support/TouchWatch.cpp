#include "support/TouchWatch.h"

#include <algorithm>
#include <unordered_map>

#include "platform/display/VectorDrawing.h"
#include "support/Sight.h"
#include "ui/GlobalTab.h"
#include "zel/core/Director.h"
#include "zel/core/ZelRootSprite.h"
#include "zel/ui/component/TmButton.h"
#include "zel/ui/touch/TouchManager.h"

namespace {

constexpr double MayLast = 6;  // seconds

/// Its place as a person would name it.
QString nameOf(const Node& node) {
  return node.path().section('/', -3);
}

/// Both belong to one window or view, where a picture may lie over the spot that is touched for it.
bool shareWindow(const Node& one, const Node& other) {
  const Container* around = one.parent();
  while (around && !dynamic_cast<const Scene*>(around) && around->parent() &&
         around->parent() != &Director::rootSprite()) {
    if (around->holds(&other)) return true;
    around = around->parent();
  }
  return false;
}

bool tellsOfVideo(Node& node) {
  const Container* container = node.asContainer();
  return container && std::ranges::any_of(container->children(), [](const Ref<Node>& child) {
           return child->className() == "AdVideoErrorWindow";
         });
}

bool hidesAll(const Sight::Seen& seen, const QRectF& area) {
  auto* drawing = dynamic_cast<VectorDrawing*>(seen.node->drawing());
  if (!drawing || !seen.shown().contains(area)) return false;
  QRectF inside = seen.toStage.inverted().map(area);
  return std::ranges::any_of(drawing->layers(), [&](const auto& layer) {
    const Paint& fill = layer.fill;
    return fill.kind == Paint::Kind::Color && fill.alpha == 1 && layer.path.contains(inside);
  });
}

}  // namespace

QString TouchWatch::look(const Sight& sight, double now) {
  QStringList wrong;
  lookAtWindows(wrong);
  lookAtButtons(sight, wrong);
  QHash<QString, double> before = std::exchange(since_, {});
  for (const QString& what : wrong) {
    double since = since_[what] = before.value(what, now);
    if (now > since + MayLast) return what;
  }
  return {};
}

void TouchWatch::lookAtWindows(QStringList& wrong) {
  std::erase_if(windows_, [](const Window& window) { return !window.node; });
  for (const Ref<Node>& node : Director::topLayerSprite()->children()) {
    // The loading icon stays as long as its call, and why a video failed until it has been read.
    if (node == &GlobalTab::instance() || !node->mouseEnabled() || tellsOfVideo(*node)) continue;
    auto known = std::ranges::find(windows_, node.get(), [](auto& it) { return it.node.get(); });
    if (known == windows_.end()) {
      windows_.push_back({node, Director::runningScene()});
    } else if (Ref<Scene> screen = known->screen.lock();
               !screen || !SceneManager::instance().keeps(screen)) {
      wrong << nameOf(*node) + " has outlived the screen in which it has opened";
    }
  }
}

void TouchWatch::lookAtButtons(const Sight& sight, QStringList& wrong) {
  std::unordered_map<const Node*, size_t> order;
  const auto& all = sight.all();
  for (size_t i = 0; i < all.size(); ++i) order[all[i].node] = i;
  for (size_t i = 0; i < all.size(); ++i) {
    TouchArea* own = Sight::areaOf(all[i].node);
    QRectF shown = own ? all[i].shown() & own->rect : QRectF();
    if (shown.isEmpty()) continue;
    Ref<TouchArea> taker = TouchManager::areaAt(shown.center());
    Node* owner = taker ? taker->owner.get() : nullptr;
    if (!owner) continue;
    // A window in a scene covers the bar, which stands beside the scenes, and a message box also
    // the banner.
    bool isBar = GlobalTab::instance().holds(all[i].node);
    bool isBanner = Director::selfAdLayer()->holds(all[i].node);
    if (taker->isPane && (isBar || (isBanner && Director::dialogLayerSprite()->holds(owner))))
      continue;
    auto place = order.find(owner);
    if (place == order.end()) {
      wrong << nameOf(*owner) + " doesn't show, and takes the touches of " + nameOf(*all[i].node);
    } else if (place->second < i) {
      wrong << nameOf(*owner) + " takes the touches of " + nameOf(*all[i].node) + " before it";
    } else if (auto* button = dynamic_cast<TmButton*>(owner); button && !button->isEnabled()) {
      continue;  // shown again it takes touches and does nothing, so a notice may lie over it
    } else if (place->second == i) {
      auto cover = std::find_if(all.begin() + i + 1, all.end(), [&](const Sight::Seen& later) {
        return !owner->holds(later.node) && hidesAll(later, shown) &&
               !shareWindow(*later.node, *owner);
      });
      if (cover != all.end()) {
        wrong << nameOf(*owner) + " takes touches, hidden under " + nameOf(*cover->node);
      }
    }
  }
}
