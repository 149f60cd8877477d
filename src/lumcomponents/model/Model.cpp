/*
 * Moves data between a server and the list or form that shows them. A load goes through transfer
 * or a RemotingConnection; its reply is parsed, narrowed by path_, shaped by Schema and handed to
 * the page, and sigLoaded or sigError tells the outcome. A send walks the element inside sendXml_,
 * puts the texts of views in place of their ids and goes through the same transfer. Loads share
 * loads_ and loader_, by which a new one ends the last; sends touch neither.
 */
#include "lumcomponents/model/Model.h"

#include <QRegularExpression>
#include <QXmlStreamWriter>

#include "lumcomponents/container/UIForm.h"
#include "lumcomponents/list/UIList.h"
#include "lumcomponents/model/RemotingConnection.h"
#include "lumcomponents/model/Schema.h"
#include "lumcomponents/model/TinyJSON.h"
#include "lumcomponents/text/UIInput.h"
#include "lumcomponents/widget/UISwitch.h"
#include "platform/net/UrlLoader.h"

namespace {

constexpr size_t RemoteArguments = 4;

LayoutXml firstChildOf(const LayoutXml& xml) {
  return xml.children().empty() ? LayoutXml() : xml.children().front();
}

// Keeps printable ASCII and white space: "é1" becomes "1".
QString withoutUnprintable(QString text) {
  return text.remove(QRegularExpression(R"([^\x20-\x7E\s])"));
}

LayoutXml readDocument(QString body) {
  body.remove(QRegularExpression(R"(xmlns="[^"]*")"));
  // Some servers escape their markup. In other documents the entities are meant.
  LayoutXml decoded = LayoutXml::tryRead(Model::htmlDecode(body));
  // A text such as "x &lt; y" inside an element is no longer XML once it is decoded; the body is
  // then read as it came.
  return decoded ? decoded : LayoutXml::tryRead(body);
}

/// An empty step leads into a list's last element, or into a map's only entry.
Value followPath(Value data, const QString& path) {
  // Splitting an empty path would still give one empty step, which would lead into the last
  // element instead of staying here.
  if (path.isEmpty()) return data;
  // "items." splits into "items" and "", and so means the last element of the list under "items".
  // An empty step leaves an empty list or map as it is.
  for (const QString& step : path.split(u'.')) {
    if (!step.isEmpty()) {
      data = data[step];
    } else if (data.isList() && !data.toList().empty()) {
      data = Value(data.toList().back());
    } else if (data.isMap() && !data.toMap().empty()) {
      data = Value(data.toMap().rbegin()->second);
    }
  }
  return data;
}

}  // namespace

Model::Model(Container* page, LayoutXml xml, LayoutXml sendXml)
    : page_(page), xml_(std::move(xml)), sendXml_(std::move(sendXml)) {}

Model::~Model() = default;

void Model::setUp() {
  url_ = xml_["url"];
  service_ = xml_["service"];
  path_ = xml_.has("parse") ? xml_["parse"] : xml_["path"];
  // "feed.entries.entry" becomes the path "feed.entries" and the filter "entry". Without a dot the
  // index is -1: the whole text is the filter and the path is empty.
  if (xml_.has("parse") && page().as<UIList>()) {
    qsizetype dot = path_.lastIndexOf(u'.');
    filter_ = path_.mid(dot + 1);
    path_.truncate(std::max<qsizetype>(dot, 0));
  }
  if (xml_.says("action", "load") || xml_.says("action", "loadXML")) action_ = Reading::Xml;
  if (xml_.says("action", "loadJSON")) action_ = Reading::Json;
  if (xml_.says("action", "loadAMF")) action_ = Reading::Remote;
  // Starts the first load, so url_, service_, path_ and action_ have to be read before it. Without
  // a known action nothing is loaded.
  refresh();

  sendUrl_ = sendXml_["url"];
  if (sendXml_.has("sendBy")) sendBy_ = sendXml_["sendBy"];
  // An action in the element sends at once, which is why sendUrl_ and sendBy_ are set first.
  if (sendXml_.has("action")) sendURL({}, sendXml_["action"]);
}

void Model::dispose() {
  endLoad();
  Object::dispose();
}

// Loading.

void Model::refresh() {
  if (action_ == Reading::Remote) return loadAMF();
  if (action_ != Reading::None) load(action_, {}, {});
}

void Model::loadXML(const QString& url, std::optional<HttpRequest> request) {
  load(Reading::Xml, url, std::move(request));
}

void Model::loadJSON(const QString& url, std::optional<HttpRequest> request) {
  load(Reading::Json, url, std::move(request));
}

void Model::load(Reading reading, const QString& url, std::optional<HttpRequest> request) {
  endLoad();
  action_ = reading;
  if (!url.isEmpty()) url_ = url;
  if (request) request_ = std::move(request);
  loader_ = transfer(request_.value_or(HttpRequest{.url = url_}), reading);
}

void Model::loadAMF(const QString& url, const QString& service, ValueList parameters,
                    Ref<RemotingConnection> connection) {
  endLoad();
  action_ = Reading::Remote;
  if (!connection) connection = make<RemotingConnection>();
  // One parameter is followed by three nulls, and a fifth is dropped. An empty list stays empty.
  if (!parameters.empty()) parameters.resize(RemoteArguments, nullptr);
  connection->connect(url.isEmpty() ? url_ : url);
  connection->call(service.isEmpty() ? service_ : service, parameters)
      .then(
          this,
          [this, load = loads_](const Value& result) {
            // The number was copied when the call began. If endLoad has raised loads_ since, the
            // result neither fills the page nor raises a signal.
            if (load == loads_) (setDataAMF(result) ? sigLoaded : sigError).dispatch();
          },
          [this, load = loads_](const Error&) {
            if (load == loads_) sigError.dispatch();
          });
}

// A remote call leaves no loader to close, so the raised number is what makes its result outdated.
// A load by transfer is closed through loader_, which is emptied before close() runs.
void Model::endLoad() {
  ++loads_;
  if (loader_) std::exchange(loader_, nullptr)->close();
}

// A load keeps the returned loader in loader_; sendURL lets it go, so that endLoad can't close a
// send.
Ref<UrlLoader> Model::transfer(const HttpRequest& request, Reading reading) {
  auto loader = make<UrlLoader>();
  loader->sigComplete.add(this, [this, reading, reply = loader.get()] {
    Ref<Model> self(this);  // a listener may clear the tree
    // The division keeps the class of the status: 204 gives 2 and passes, 404 gives 4 and is an
    // error.
    if (reply->status() / 100 != 2) return sigError.dispatch();
    // Such a send raises no signal when it succeeds; only its failure is told.
    if (reading == Reading::None) return;
    (deliver(reply->text(), reading) ? sigLoaded : sigError).dispatch();
  });
  loader->sigError.add(this, [this] { sigError.dispatch(); });
  loader->load(request);
  return loader;
}

// JSON takes the same way as a remote result, so path_ and the schema work alike for both.
bool Model::deliver(const QString& body, Reading reading) {
  return reading == Reading::Xml ? setDataXML(readDocument(body))
                                 : setDataAMF(TinyJSON::parse(body));
}

bool Model::setDataXML(const LayoutXml& document) {
  // "feed.entries" goes straight to the child "entries"; the name "feed" is not compared with
  // anything. An empty path stays at the document.
  LayoutXml data = document;
  // The path's first step is the document itself.
  for (const QString& step : path_.split(u'.').mid(1)) data = data.child(step.toStdString());
  if (!data) return false;

  // The schema must stand for data itself, so that the children of both can be matched. With a
  // path that is the model element; without one it is the element inside it. If that is lacking,
  // the data are read without a schema.
  LayoutXml schema = firstChildOf(xml_);
  if (schema && !path_.isEmpty()) schema = xml_;
  if (auto list = page().as<UIList>()) list->setData(Schema::rows(data, schema, filter_));
  if (auto form = page().as<UIForm>()) form->setData(Schema::form(data, schema));
  return true;
}

bool Model::setDataAMF(const Value& arrived) {
  // Kept before the path is followed, so dataAMF() has the reply even when this returns false.
  amfData_ = arrived;
  Value data = followPath(arrived, path_);
  bool hasSchema = !xml_.children().empty();

  if (auto form = page().as<UIForm>()) {
    if (data.isMap()) form->setData(hasSchema ? Schema::fields(data, xml_) : data.toMap());
    return data.isMap();
  }
  ValueList rows;
  if (data.isList()) {
    rows = data.toList();
  } else if (data.isMap() && hasSchema) {
    // With a schema, the entries of a map serve as rows: {"a": {…}, "b": {…}} gives two, and the
    // keys "a" and "b" are dropped.
    for (const auto& [key, entry] : data.toMap()) rows.push_back(entry);
  } else {
    return false;
  }
  if (hasSchema) {
    for (Value& row : rows) row = Schema::fields(row, xml_);
  }
  if (auto list = page().as<UIList>()) list->setData(std::move(rows));
  return true;
}

// Sending.

void Model::sendURL(const QString& url, const QString& action, std::optional<HttpRequest> given) {
  if (!url.isEmpty()) sendUrl_ = url;
  HttpRequest request = given.value_or(HttpRequest{.url = sendUrl_});
  // A body that the caller gives is sent as it is; only an empty one is filled from the views.
  if (request.body.isEmpty()) request.body = sendData();
  if (sendBy_ == u"get") {
    request.method = "GET";
    // The body moves into the address: "find?x=1" with "q=cat" becomes "find?x=1&q=cat". With an
    // empty body no sign is added.
    if (!request.body.isEmpty()) request.url += request.url.contains(u'?') ? u'&' : u'?';
    request.url += QString::fromUtf8(std::exchange(request.body, {}));
  } else {
    request.method = "POST";
    request.headers.emplace_back(
        "Content-Type", sendBy_ == u"xml" ? "text/xml" : "application/x-www-form-urlencoded");
  }
  transfer(request, action == u"sendAndLoadXML"    ? Reading::Xml
                    : action == u"sendAndLoadJSON" ? Reading::Json
                                                   : Reading::None);
}

// One walk builds both the XML and the query's variables, and sendBy_ picks one of them at the
// end. Any manner other than "xml" gives the query.
QByteArray Model::sendData(const QString& sendBy) {
  if (!sendBy.isEmpty()) sendBy_ = sendBy;
  QString document;
  QXmlStreamWriter writer(&document);
  HttpHeaders variables;
  std::function<void(const LayoutXml&)> fill = [&](const LayoutXml& element) {
    writer.writeStartElement(element.tag());
    for (const auto& [name, text] : element.attributes()) writer.writeAttribute(name, text);
    for (const LayoutXml& child : element.children()) fill(child);
    if (element.children().empty()) {
      std::optional<QString> text = textOfView(element.text());
      // If "q" holds the id of an input with the text "cat", the XML gets "cat" and the query
      // q=cat. If no such view is found, the XML keeps the written text and the query has no q.
      writer.writeCharacters(text.value_or(element.text()));
      if (text) {
        // A later leaf with the same tag replaces the earlier one, so a name stands in the query
        // once.
        std::erase_if(variables, [&](const auto& old) { return old.first == element.tag(); });
        variables.emplace_back(element.tag(), *text);
      }
    }
    writer.writeEndElement();
  };
  if (LayoutXml top = firstChildOf(sendXml_)) fill(top);
  return (sendBy_ == u"xml" ? document : HttpRequest::query(variables)).toUtf8();
}

// No value and an empty text differ: an empty input is still sent as a variable, an unknown id is
// not.
std::optional<QString> Model::textOfView(const QString& id) const {
  auto* form = dynamic_cast<IContainerUI*>(page().get());
  Ref<Node> view = form && !id.isEmpty() ? form->findViewById(id) : nullptr;
  if (auto input = view.as<UIInput>()) return input->text();
  if (auto label = view.as<UILabel>()) return label->text();
  if (auto toggle = view.as<UISwitch>()) return toggle->text();
  return std::nullopt;
}

// Texts.

QString Model::queryString(const QString& value) {
  // The first set of characters stays as it is, the second is encoded although it needn't be: "a
  // b+~" becomes "a%20b+%7E".
  return QString::fromLatin1(withoutUnprintable(value).toLatin1().toPercentEncoding("@*+/", "~"));
}

QString Model::htmlDecode(QString value) {
  return decodeEntities(value.replace("\\n", "\n"));
}

QString Model::decodeEntities(QString value) {
  // The order lets text that was escaped twice come out in one call: "&amp;lt;" turns into "&lt;"
  // and then into "<".
  return value.replace("&amp;", "&")
      .replace("&quot;", "\"")
      .replace("&apos;", "'")
      .replace("&lt;", "<")
      .replace("&gt;", ">");
}

QString Model::addSlashes(const QString& value) {
  return withoutUnprintable(value).replace("\"", "\\\"").replace("'", "\\'");
}
