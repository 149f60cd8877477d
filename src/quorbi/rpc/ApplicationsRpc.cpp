#include "quorbi/rpc/ApplicationsRpc.h"

#include <QJsonObject>

namespace {

/// A setting is on by the text "true" alone, which a JSON `true` would become when read as a text.
Result<Ref<QuorbiApplication>> readApplication(const Value& answer) {
  Ref<QuorbiApplication> application;
  if (answer.isMap()) Json::read(answer.toJson(), application);
  if (!application) return Error(Error::Kind::Data, "the answer is no application");
  for (auto& [name, setting] : application->optional) {
    if (answer["optional"][name].isFlag()) setting.clear();
  }
  return application;
}

}  // namespace

Future<Ref<QuorbiApplication>> ApplicationsRpc::getApplicationWithoutTx(const QString& appId) {
  return post<Value>(JsonRpcRequest::reading("getApplicationWithoutTx", appId))
      .convert(this, &readApplication);
}
