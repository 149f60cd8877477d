#pragma once

#include <QHash>
#include <QRectF>
#include <QStringList>
#include <functional>
#include <vector>

#include "platform/base/Error.h"
#include "platform/base/Signal.h"

class Pixels;

/// What came back for an address.
struct WebReply {
  QString location;  // where it was found in the end; empty for the address that was asked for
  QString type;      // such as "text/html; charset=utf-8"
  QByteArray body;
  QString error;  // why there is nothing to show
};

/// A native view of web pages over the stage. It lies above everything that the game draws, until
/// it is disposed of. Pages are HTML with pictures, links and plain styles; nothing in them runs,
/// and one that is too long to be laid out soon is an error (see `TamePage`).
class WebView : public Object {
 public:
  using Answer = std::function<void(const WebReply&)>;
  using Fetcher = std::function<void(const QString& address, Answer answer)>;
  /// What a fetcher need take for one address.
  static constexpr qint64 MaxReplyBytes = 4 << 20;
  /// Who gets pages and their pictures. Until someone does, every page fails.
  static void setFetcher(Fetcher fetcher);

  /// Where it stands, in stage units. It shows from the first page on.
  void setViewPort(const QRectF& rect);
  const QRectF& viewPort() const { return viewPort_; }

  virtual void loadURL(const QString& address);
  void loadString(const QString& text, const QString& mimeType = "text/html");
  void reload();
  void stop();
  bool isHistoryBackEnabled() const { return at_ > 0; }
  bool isHistoryForwardEnabled() const { return at_ + 1 < static_cast<int>(history_.size()); }
  void historyBack();
  void historyForward();

  const QString& location() const { return location_; }
  QString title() const;
  void assignFocus();
  /// What the view shows now.
  Ref<Pixels> picture() const;

  /// The player is about to go to that address. A listener may stop it, or dispose of the view.
  Signal<QString> sigLocationChanging;
  Signal<QString> sigLocationChange;
  /// The page is there with all its pictures, or was stopped.
  Signal<> sigComplete;
  Signal<Error> sigError;
  Signal<> sigFocusIn, sigFocusOut;

  ~WebView() override;
  void dispose() override;

 protected:
  void setUp() override;

 private:
  class Area;
  class Page;
  struct Visit {
    QString address;
    WebReply given;  // a page that was handed over as text
  };

  bool isAbout(const QString& address);
  void follow(const QString& link);
  void go(int step);
  void visit(Visit next);
  void open();
  void fetch(const QString& address, Answer answer);
  void show(const WebReply& reply);
  void finish();
  void fail(const Error& error);
  /// False when the page is too long for that.
  bool layOut();
  void place();
  /// Empty while it isn't there; it is wanted then.
  QByteArray resource(const QString& link);

  Area* area_ = nullptr;  // belongs to the window
  QRectF viewPort_;
  std::vector<Visit> history_;
  int at_ = -1;
  int turn_ = 0;  // answers to what was asked in an earlier one are of no use any more
  bool loading_ = false;
  WebReply page_;
  QString location_;
  QHash<QString, QByteArray> resources_;
  qint64 resourceBytes_ = 0;
  QStringList wanted_;  // what the page lacked when it was laid out
};
