/*
 * Posts a call as JSON and settles the returned future from the loader's signals, with a completer
 * that both listeners hold after call has returned.
 */
#include "lumcomponents/model/RemotingConnection.h"

#include <QJsonDocument>
#include <QJsonObject>

#include "platform/base/App.h"
#include "platform/net/UrlLoader.h"

Future<Value> RemotingConnection::call(const QString& procedure, const ValueList& arguments) {
  QJsonObject call{{"jsonrpc", "2.0"},
                   {"id", ++lastId_},
                   {"method", procedure},
                   {"params", Value(arguments).toJson()}};
  Completer<Value> completer;
  auto loader = make<UrlLoader>();
  // The listeners belong to the app, since a caller such as loadAMF may let go of its connection
  // while the reply is still under way.
  loader->sigComplete.add(app(), [completer, http = loader.get()] {
    QJsonObject reply = QJsonDocument::fromJson(http->bytes()).object();
    // An "error" of null beside a result still counts as success. A body that is no JSON object
    // reads as an empty one, has no "result" and so fails.
    if (http->status() / 100 == 2 && reply.contains("result") && !reply["error"].isObject()) {
      return completer.complete(Value::fromJson(reply["result"]));
    }
    completer.completeError(Error(Error::Kind::Server, "the call has no result", http->status(),
                                  Value::fromJson(reply["error"])));
  });
  loader->sigError.add(app(), [completer](const Error& error) { completer.completeError(error); });
  loader->load({.url = url_,
                .method = "POST",
                .headers = {{"Content-Type", "application/json"}},
                .body = QJsonDocument(call).toJson(QJsonDocument::Compact)});
  return completer.future();
}
