#pragma once

#include "model/shop/Products.h"
#include "platform/display/Container.h"

class ProductPager;

// The two faces of the page that sells for real money, each with two buttons to a row.

/// K-money alone, while no pack can be bought. It has room for ten products.
class BuyKmoneyView : public Container {
 public:
  explicit BuyKmoneyView(Ref<Products> products) : products_(std::move(products)) {}

 protected:
  void setUp() override;

 private:
  Ref<Products> products_;
};

/// The packs that can be bought and then K-money, on several pages if need be.
class BuyKMoneyAndPack : public Container {
 public:
  static constexpr int PackRowHeight = 154, KmoneyRowHeight = 84;

  explicit BuyKMoneyAndPack(Ref<Products> products);
  ~BuyKMoneyAndPack() override;

  struct RowPlace {
    int page, y;
    friend bool operator==(const RowPlace&, const RowPlace&) = default;
  };
  static std::vector<RowPlace> placeRows(const std::vector<int>& heights);

 protected:
  void setUp() override;

 private:
  void showPage(int page);

  Ref<Products> products_;
  std::vector<Ref<Container>> pages_;
  Ref<ProductPager> pager_;
  int page_ = 0;
};
