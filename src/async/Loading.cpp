#include <QBuffer>
#include <QFile>
#include <QSaveFile>

#include "async/Futures.h"
#include "async/HttpResult.h"
#include "platform/art/Art.h"
#include "platform/base/Guard.h"
#include "platform/display/Bitmap.h"
#include "platform/display/Pixels.h"
#include "platform/net/Network.h"
#include "platform/time/Background.h"

namespace {

/// The owner of steps that run whatever becomes of the one who asked.
Object* loading() {
  static Ref<Object> owner = make<Object>();
  return owner.get();
}

/// What a thread found: contents, or why there are none.
struct FileOutcome {
  QByteArray contents;
  QString failure;
};

FileOutcome readFile(const QString& path) {
  QFile file(path);
  if (!file.open(QIODevice::ReadOnly)) return {.failure = file.errorString()};
  QByteArray contents = file.readAll();
  if (file.error() != QFile::NoError) return {.failure = file.errorString()};
  return {.contents = contents};
}

QString replaceFile(const QString& path, const QByteArray& contents) {
  QSaveFile file(path);
  if (file.open(QIODevice::WriteOnly) && file.write(contents) == contents.size() && file.commit()) {
    return {};
  }
  return file.errorString();
}

}  // namespace

Future<Ref<HttpResult>> Futures::urlRequest2(const HttpRequest& request) {
  Completer<Ref<HttpResult>> completer;
  auto loader = make<UrlLoader>();
  // The result holds the loader, so the loader must let go of the future that holds the result.
  auto stopListening = [loader = loader.get()] {
    loader->sigProgress.removeAll();
    loader->sigError.removeAll();
    loader->sigComplete.removeAll();
  };
  loader->sigProgress.add(loader.get(), [completer](double loaded, double total) {
    if (total > 0) completer.setProgress(loaded / total);
  });
  loader->sigError.add(loader.get(), [completer, stopListening](const Error& error) {
    stopListening();
    completer.completeError(error);
  });
  loader->sigComplete.add(loader.get(), [completer, stopListening, loader = loader.get()] {
    stopListening();
    auto result = make<HttpResult>(Ref<UrlLoader>(loader));
    int status = result->status();
    if (status < 400 || status >= 600) return completer.complete(result);
    Error error(Error::Kind::Http, result->toString(), status);
    error.data = Ref<Object>(result);
    completer.completeError(error);
  });
  loader->load(request);
  return completer.future();
}

Future<Ref<UrlLoader>> Futures::urlRequest(const HttpRequest& request) {
  return urlRequest2(request).convert(
      loading(), [](const Ref<HttpResult>& reply) { return reply->urlLoader(); });
}

Future<Ref<UrlLoader>> Futures::loadUrl(const QString& url) {
  return urlRequest({.url = url, .silence = Network::FileSilence});
}

Future<QString> Futures::loadString(const QString& url) {
  return loadUrl(url).convert(loading(), [](const Ref<UrlLoader>& reply) { return reply->text(); });
}

Future<QByteArray> Futures::loadByteArray(const QString& url) {
  return loadUrl(url).convert(loading(),
                              [](const Ref<UrlLoader>& reply) { return reply->bytes(); });
}

Future<Value> Futures::loadJson(const QString& url) {
  return loadByteArray(url).convert(loading(), [](const QByteArray& bytes) -> Result<Value> {
    QJsonParseError error;
    auto document = QJsonDocument::fromJson(bytes, &error);
    if (error.error != QJsonParseError::NoError)
      return Error(Error::Kind::Data, error.errorString());
    return Value::fromJson(document.isArray() ? QJsonValue(document.array())
                                              : QJsonValue(document.object()));
  });
}

Future<Ref<Node>> Futures::loaderLoadBytes(const QByteArray& bytes) {
  Completer<Ref<Node>> completer;
  Background::run([bytes] { return Pixels::decode(bytes); },
                  [bytes, completer](const QImage& image) {
                    if (!image.isNull())
                      return completer.complete(make<Bitmap>(make<Pixels>(image)));
                    QString problem;
                    auto art = Art::parse(bytes, &problem);
                    if (!art) return completer.completeError(Error(Error::Kind::Data, problem));
                    Ref<Node> content;
                    if (!Guard::run("art", [&] { content = art->build(); })) {
                      return completer.completeError(Error(Error::Kind::Data, "it can't be built"));
                    }
                    completer.complete(content);
                  });
  return completer.future();
}

Future<Ref<Node>> Futures::loaderLoad(const QString& url) {
  return loadByteArray(url).convert(loading(), &Futures::loaderLoadBytes);
}

Future<std::shared_ptr<QIODevice>> Futures::openFile(const QString& path) {
  Completer<std::shared_ptr<QIODevice>> completer;
  Background::run([path] { return readFile(path); },
                  [completer](const FileOutcome& outcome) {
                    if (!outcome.failure.isNull()) {
                      return completer.completeError(Error(Error::Kind::File, outcome.failure));
                    }
                    auto stream = std::make_shared<QBuffer>();
                    stream->setData(outcome.contents);
                    stream->open(QIODevice::ReadOnly);
                    completer.complete(stream);
                  });
  return completer.future();
}

Future<> Futures::writeFile(const QString& path, const std::function<void(QIODevice&)>& writer) {
  QBuffer stream;
  if (QFile::exists(path)) {
    FileOutcome present = readFile(path);
    if (!present.failure.isNull()) return error(Error(Error::Kind::File, present.failure));
    stream.setData(present.contents);
  }
  stream.open(QIODevice::ReadWrite);
  try {
    writer(stream);
  } catch (const std::exception& thrown) {
    return error(Error(Error::Kind::File, QString::fromUtf8(thrown.what())));
  }
  Completer<> completer;
  Background::run([path, contents = stream.data()] { return replaceFile(path, contents); },
                  [completer](const QString& failure) {
                    if (failure.isNull()) return completer.complete();
                    completer.completeError(Error(Error::Kind::File, failure));
                  });
  return completer.future();
}
