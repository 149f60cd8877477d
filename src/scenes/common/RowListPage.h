#pragma once

#include "zel/core/Scene.h"

class UIList;

/// A page of rows under a title, whose close button goes back by one.
class RowListPage : public Scene {
 public:
  ~RowListPage() override;

  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  RowListPage();

  /// From `initialize`. The layout is that of one row.
  void showList(const QString& title, const QString& rowLayout, ValueList rows);
  virtual void onRow(const Value& row) = 0;
  /// While a window stands over it.
  void setListCovered(bool covered);

  void finalize() override;

 private:
  Ref<Container> place_;
  Ref<UIList> list_;
};
