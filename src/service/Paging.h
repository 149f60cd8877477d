#pragma once

#include <QString>
#include <vector>

/// Where a list that comes page by page goes on; null after its end. When the list is opened anew,
/// a page of before may still come, and doesn't move it:
///
///     ask<Visits>(…).apply([this, request = cursor_->ask()](const Visits& page) {
///       cursor_->move(request, keyAfter(page, &VisitorHistory::keyString));
///     });
class PageCursor {
 public:
  const QString& next() const { return next_; }
  int ask() { return ++requests_; }
  void move(int request, const QString& next) {
    if (request == requests_) next_ = next;
  }

 private:
  QString next_;
  int requests_ = 0;
};

/// What the server wants to hear for the page after this one; null after an empty page.
template <class Record, class Field>
QString keyAfter(const std::vector<Record>& page, Field key) {
  return page.empty() ? QString() : (*page.back()).*key;
}
