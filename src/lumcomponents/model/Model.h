#pragma once

#include "lumcomponents/core/LayoutXml.h"
#include "platform/display/Container.h"
#include "platform/net/HttpRequest.h"

class RemotingConnection;
class UrlLoader;

/// The elements "model" and "sendModel" of a list or form: where its records come from, and where
/// the texts of its views go.
///
///     <list><model url="https://…" action="loadXML" parse="feed.entries.entry"/> … </list>
///     <vertical>
///       <sendModel url="https://…" sendBy="get"><query><q>searchBox</q></query></sendModel> …
///
/// `path` leads to the part of the data that is meant; a list's `parse` ends with the rows' tag.
/// The element inside "model" is a `Schema`. The one inside "sendModel" is what is sent, with the
/// text of a view in place of each id: as XML, or by `sendBy` as a query ("get") or as a posted
/// form.
///
/// A newer load ends an older one; sends go side by side with all else.
class Model : public Object {
 public:
  Model(Container* page, LayoutXml xml, LayoutXml sendXml = {});
  ~Model() override;

  /// The list or form has got its data.
  Signal<> sigLoaded;
  /// A transfer has failed or brought nothing that can be read. The page keeps what it showed.
  Signal<> sigError;
  Ref<Container> page() const { return page_.lock(); }

  // An address that is given stays for later transfers. So does a request, and it wins over them.
  void loadXML(const QString& url = {}, std::optional<HttpRequest> request = {});
  void loadJSON(const QString& url = {}, std::optional<HttpRequest> request = {});
  /// With parameters, the procedure gets exactly four.
  void loadAMF(const QString& url = {}, const QString& service = {}, ValueList parameters = {},
               Ref<RemotingConnection> connection = nullptr);
  /// Repeats the last kind of load.
  virtual void refresh();

  /// Fill the page as a load does. False when the data don't hold what the path names.
  bool setDataXML(const LayoutXml& document);
  bool setDataAMF(const Value& data);
  /// As it arrived.
  const Value& dataAMF() const { return amfData_; }

  /// The reply is read as that of a load when the action is "sendAndLoadXML" or "sendAndLoadJSON".
  void sendURL(const QString& url = {}, const QString& action = {},
               std::optional<HttpRequest> request = {});
  /// What a send carries. A manner that is given stays.
  QByteArray sendData(const QString& sendBy = {});

  static QString queryString(const QString& value);
  /// The written "\n" and XML's five entities, "&amp;" first.
  static QString htmlDecode(QString value);
  static QString decodeEntities(QString value);
  static QString addSlashes(const QString& value);

  void dispose() override;

 protected:
  void setUp() override;

 private:
  enum class Reading : unsigned char { None, Xml, Json, Remote };

  void load(Reading reading, const QString& url, std::optional<HttpRequest> request);
  void endLoad();
  Ref<UrlLoader> transfer(const HttpRequest& request, Reading reading);
  bool deliver(const QString& body, Reading reading);
  std::optional<QString> textOfView(const QString& id) const;

  WeakRef<Container> page_;
  LayoutXml xml_, sendXml_;
  QString url_, sendUrl_, sendBy_ = "xml", service_, path_, filter_;
  Reading action_ = Reading::None;
  std::optional<HttpRequest> request_;
  Value amfData_;
  Ref<UrlLoader> loader_;
  int loads_ = 0;  // the result of any but the last is no longer wanted
};
