#pragma once

#include "lumcomponents/container/UIPages.h"
#include "lumcomponents/navigation/UINavigationBar.h"

class UIList;

/// The tag "navigation": pages under a title bar. A click on a row of a list slides the next page
/// in; the bar's back button and the device's back key lead back. Whatever is asked for during a
/// slide is dropped.
///
/// `title` is the first page's title, and `autoTitle` names the key of the clicked record that
/// gives the next one; a page's own `title` wins. With `autoFill`, here or on a page, that record
/// fills the arriving form. `alt="true"` puts the bar at the bottom. `autoForward="false"` and
/// `backKey="false"` switch those off, and with `backToExit` the key isn't heard on the first page.
class UINavigation : public UIPages {
 public:
  UINavigation(Container* parent, LayoutXml xml, const Attributes& attributes,
               bool hasNavBar = true);

  const Ref<UINavigationBar>& navigationBar() const { return bar_; }
  /// Of the page that shows.
  void setTitle(const QString& title);
  void setAutoForward(bool on) { autoForward_ = on; }
  void setAutoBack(bool on) { autoBack_ = on; }

  /// The row that was clicked last, or was chosen on the page last left.
  int index() const { return index_; }
  const Value& row() const { return row_; }
  QString label() const { return fieldOfRow("label"); }

  void goToPage(int index, Slide transition = INSTANT) override;
  void nextPage(Slide transition = INSTANT) override;
  void previousPage(Slide transition = INSTANT) override;

  const Attributes& attributes() const override { return whole_; }
  void layout(const Attributes& attributes) override;
  void destructor() override;

 protected:
  void setUp() override;
  Container* pageHolder() override { return holder_.get(); }

  /// A row was clicked.
  virtual void goForward(NamedEvent& event);
  virtual void goBack();
  virtual bool hearsBackKey() const;
  /// Notes the row of the list that the event is about. False when no page is to be turned for it.
  bool takeClick(const NamedEvent& event);
  Ref<Node> contentOf(int page) const;

  bool autoBack_ = true;

 private:
  void takeRowOf(const UIList& list);
  QString fieldOfRow(const QString& key) const;
  Attributes pageArea();
  void changePage(int index, Slide transition, const std::function<void()>& turn);
  void fillFromRow(int page);
  void updateNavigationBar(int page, bool canGoBack);

  bool hasNavBar_, autoForward_ = true;
  Attributes whole_;  // with the bar
  Ref<UINavigationBar> bar_;
  Ref<Container> holder_;
  int index_ = -1;
  Value row_;
  std::map<int, QString> titles_;
};
