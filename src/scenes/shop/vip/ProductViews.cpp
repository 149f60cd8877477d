/*
 * Lays out the store's products in rows of two buttons, either as one fixed grid or as packs
 * followed by K-money on as many pages as they need. For the paged view, `setUp` first makes all
 * rows and notes their heights, then `placeRows` gives each a page and a y, and the pages are
 * filled from that. All pages are built at once and held in `pages_`; `showPage` swaps the one
 * that is displayed.
 */
#include "scenes/shop/vip/ProductViews.h"

#include <algorithm>
#include <numeric>

#include "helper/shop/VipShopHelper.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "scenes/shop/vip/ProductButtons.h"
#include "ui/list/PagePosition.h"
#include "zel/display/LayoutConst.h"
#include "zel/ui/component/TmButton.h"

class ProductPager : public ViewOf<ProductPager> {
 public:
  static constexpr auto File = "shop/vip/product_pager.svg";

  Part<TmButton> cursorLeft{this, "cursorLeft"}, cursorRight{this, "cursorRight"};
  Part<Text> tfPage{this, "tfPage"};
};

namespace {

constexpr int FirstRowY = 108, PagerY = 586;

// Even places go to the left column, odd ones to the right, so a single last product stands on the
// left.
int columnX(size_t place) {
  return place % 2 == 0 ? 188 : 574;
}

std::vector<Ref<PurchaseShopItem>> kmoneyProducts(const Products& products) {
  // This copies the list, so removing and sorting leave the order in `products` as it is. Products
  // with the same index keep their relative order.
  auto found = products.items;
  std::erase_if(found, [](const auto& product) { return product->isPack(); });
  std::ranges::stable_sort(found, {}, [](const auto& product) { return product->index; });
  return found;
}

}  // namespace

void BuyKmoneyView::setUp() {
  Container::setUp();
  int place = 0;
  for (const auto& product : kmoneyProducts(*products_)) {
    // Beginner packs are skipped without advancing `place`, so they leave no gap in the grid.
    if (product->index == VipShopHelper::INDEX_BEGINNER_PACK1 ||
        product->index == VipShopHelper::INDEX_BEGINNER_PACK2) {
      continue;
    }
    // The row is worked out before `place++` below. The fourth product has place 3, so it goes to
    // row 1 at x 574, y 236.
    int row = place / 2;
    addChild(ProductButtons::kmoney(product))->setPosition(columnX(place++), 124 + 112 * row);
  }
}

BuyKMoneyAndPack::BuyKMoneyAndPack(Ref<Products> products) : products_(std::move(products)) {}

BuyKMoneyAndPack::~BuyKMoneyAndPack() = default;

std::vector<BuyKMoneyAndPack::RowPlace> BuyKMoneyAndPack::placeRows(
    const std::vector<int>& heights) {
  // When everything fits there is no pager, and the rows may use the full height of the screen.
  // Otherwise each page has to end above the pager.
  bool fit = std::reduce(heights.begin(), heights.end(), FirstRowY) <= LayoutConst::SCREEN_HEIGHT;
  std::vector<RowPlace> places;
  RowPlace next{0, FirstRowY};
  for (int height : heights) {
    // Once paging is needed, four pack rows of 154 go like this: three start at 108, 262 and 416
    // and end at 570; the fourth would end at 724, beyond 586, so it opens the next page at 108.
    if (!fit && next.y + height > PagerY) next = {next.page + 1, FirstRowY};
    places.push_back(next);
    next.y += height;
  }
  return places;
}

void BuyKMoneyAndPack::setUp() {
  Container::setUp();
  std::vector<Ref<Container>> rows;
  std::vector<int> heights;
  // Each call starts a new row for its first product, so packs and K-money never share one and a
  // row has a single height.
  auto addRows = [&](const auto& products, auto createButton, int height) {
    for (size_t i = 0; i < products.size(); ++i) {
      if (i % 2 == 0) {
        rows.push_back(make<Container>());
        heights.push_back(height);
      }
      rows.back()->addChild(createButton(products[i]))->setX(columnX(i));
    }
  };
  addRows(VipShopHelper::getBuyablePack(*products_), ProductButtons::pack, PackRowHeight);
  addRows(kmoneyProducts(*products_), ProductButtons::slimKmoney, KmoneyRowHeight);

  std::vector<RowPlace> places = placeRows(heights);
  for (size_t i = 0; i < rows.size(); ++i) {
    // Page numbers start at 0 and rise by at most one from row to row, so one new page at a time
    // is enough.
    if (places[i].page == std::ssize(pages_)) pages_.push_back(keep(make<Container>()));
    pages_.back()->addChild(rows[i])->setY(places[i].y);
  }
  if (pages_.size() > 1) {
    pager_ = addChild(make<ProductPager>());
    pager_->setPosition(166, PagerY);
    pager_->cursorLeft->sigTouch.add(this, [this] { showPage(page_ - 1); });
    pager_->cursorRight->sigTouch.add(this, [this] { showPage(page_ + 1); });
  }
  if (!pages_.empty()) showPage(0);
}

// `page` must be an index into `pages_`. The new page goes in at the bottom of the child list,
// which keeps the pager in front of it.
void BuyKMoneyAndPack::showPage(int page) {
  pages_[std::exchange(page_, page)]->removeFromParent();
  addChildAt(pages_[page], 0);
  if (!pager_) return;
  PagePosition{page, int(pages_.size())}.show(*pager_->cursorLeft, *pager_->cursorRight,
                                              *pager_->tfPage);
}
