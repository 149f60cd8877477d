/*
 * Brings the game's master tables up to date. `syncMaster` asks for the versions, then
 * `loadTables` loads eight tables side by side. For each, `load` takes the stored copy if its
 * version is the server's and otherwise calls `fetch`, which parses the reply in the background
 * and stores it. Either way the table ends up in `Master`. The versions must be set there first,
 * because the tables are chosen by them.
 */
#include "service/MasterService.h"

#include "model/ContentPath.h"
#include "model/Master.h"
#include "model/guest/GuestScriptInfo.h"
#include "model/guest/PartyManager.h"
#include "platform/files/ObjectStore.h"
#include "quorbi/model/RestMethod.h"
#include "zel/core/Console.h"
#include "zel/loader/ResourceUrl.h"

// Copied into tasks that run later, while the texts are only pointed to: they have to be literals
// or live as long.
struct MasterTable {
  const char* name;  // at the server
  unsigned version;
  const char* fileName;  // in the folder for what can be fetched again
  const char* query = "";

  File file() const { return Files::caches(fileName); }
  // "campaign" at version 12 with the query "?r=1" gives "campaign/12?r=1".
  QString path() const { return QString("%1/%2%3").arg(name).arg(version).arg(query); }
};

namespace {

template <class T>
Result<Ref<T>> parse(const QByteArray& reply) {
  // A table type with its own static `parse` is read by that, the others as plain JSON.
  if constexpr (requires { T::parse(reply); }) {
    return T::parse(reply);
  } else {
    auto table = Json::parse<Ref<T>>(reply);
    // JSON `null` is no parse error but gives a null table, which callers would go on to use.
    if (table && !*table) return Error(Error::Kind::Data, "the answer is empty");
    return table;
  }
}

void note(const char* what, const Error& error) {
  Console::log(QString("%1: %2").arg(what, error.toString()));
}

/// The game plays on with a table that the device has no room for. What `keepFirst` can't keep, the
/// table isn't kept without.
template <class T>
Future<Ref<T>> parseAndKeep(const QByteArray& reply, const MasterTable& table,
                            const std::function<Result<>()>& keepFirst = nullptr) {
  return Futures::background([=] {
    Result<Ref<T>> made = parse<T>(reply);
    if (!made) return made;
    // `keepFirst` runs before the table is written, and its failure skips the writing. Either
    // failure is only noted, and the parsed table is still returned. Only a failed parse fails the
    // future.
    Result<> kept = keepFirst ? keepFirst() : Result<>();
    if (kept) kept = ObjectStore::writeObject(table.file(), *made);
    if (!kept) note(table.fileName, kept.error());
    return made;
  });
}

/// From the game's own content server alone. With any other address the guests have no scripts.
Future<QByteArray> loadGuestScripts(QString address) {
  for (const QString& server : {ResourceUrl::cloundfrontUrl(), ResourceUrl::s3Url()}) {
    // Only the server's part is cut, so the rest keeps its leading slash: server "S" and address
    // "S/guests/a" leave "/guests/a". Asking for the slash as well keeps out a longer host name
    // that merely begins the same way.
    if (address.startsWith(server + '/')) address.remove(0, server.size());
  }
  if (staysInFolder(address, "/")) return ResourceUrl::loadByteArray(address);
  if (!address.isEmpty()) note("guest scripts", Error("not on the content server"));
  // An empty success, not an error, so the party table is still parsed and stored, with an empty
  // script file beside it.
  return Futures::success(QByteArray());
}

/// The guests' scripts come first: a stored table promises that those it points into are there.
Future<Ref<PartyManager>> parseAndKeepParties(Object* owner, const QByteArray& reply,
                                              const MasterTable& table) {
  // This first parse serves to learn where the scripts are. `parseAndKeep` parses the same reply
  // again once they have come.
  return Futures::background([=] { return parse<PartyManager>(reply); })
      .chain(owner,
             [](const Ref<PartyManager>& parties) {
               return loadGuestScripts(parties->scriptInfoFile);
             })
      .chain(owner,
             [=](const QByteArray& scripts) {
               return parseAndKeep<PartyManager>(
                   reply, table, [=] { return GuestScriptInfo::file().write(scripts); });
             })
      .recover(owner, [=](const Error& error) {
        // Only a timeout is forgiven: the table is then used but not stored. Other errors fail the
        // party table.
        if (error.kind != Error::Kind::Timeout) return Futures::error<Ref<PartyManager>>(error);
        // Nobody waits for what the guests may say. The next start asks for it again.
        return Futures::background([=] { return parse<PartyManager>(reply); });
      });
}

}  // namespace

Future<ParallelValues> MasterService::syncMaster(bool noCache) {
  Completer<ParallelValues> done;
  constexpr double VersionsShare = 0.2;
  auto fail = [done](const Error& error) { done.completeError(error); };
  post<Ref<Versions>>(make<RestMethod>("get", ""))
      .onProgress(this, [=](double ratio) { done.setProgress(VersionsShare * ratio); })
      .then(
          this,
          [=, this](const Ref<Versions>& versions) {
            // `loadTables` reads the versions from `Master`, so this has to come before it.
            Master::set(versions);
            loadTables(noCache)
                .onProgress(this,
                            [=](double ratio) {
                              done.setProgress(VersionsShare + (1 - VersionsShare) * ratio);
                            })
                .then(this, [=](const ParallelValues& tables) { done.complete(tables); }, fail);
          },
          fail);
  return done.future();
}

Future<ParallelValues> MasterService::loadTables(bool noCache) {
  const Versions& now = *Master::versions();
  // The scripts are written only when the party table is fetched. If their file is missing, that
  // table is fetched even though its stored copy may be current.
  bool hasGuestScripts = GuestScriptInfo::file().exists();
  return Futures::parallel(
      load<MiniMaster>({"miniMaster", now.miniMasterVersion, "miniMaster4"}, noCache),
      load<ItemInfoManager>({"itemInfo2", now.itemInfoVersion, "itemInfo20"}, noCache),
      load<WorkInfoManager>({"workInfo", now.workInfoVersion, "workInfo10"}, noCache),
      load<TravelInfoManager>({"travelInfo", now.travelInfoVersion, "travelInfo6"}, noCache),
      load<CertInfoManager>({"certInfo2", now.certInfoVersion, "certInfo4"}, noCache),
      load<NoticeInfoManager>({"noticeInfo", now.noticeInfoVersion, "noticeInfo8"}, noCache),
      load<CampaignManager>({"campaign", now.campaignVersion, "campaignManager17", "?r=1"},
                            noCache),
      load<PartyManager>({"party", now.partyVersion, "partyInfo2"}, noCache || !hasGuestScripts));
}

template <class T>
Future<Ref<T>> MasterService::load(const MasterTable& table, bool noCache) {
  Completer<Ref<T>> done;
  // Attached before anything can complete `done`, so stored and fetched tables reach `Master` by
  // the same way.
  done.future().then(this, [](const Ref<T>& loaded) { Master::set(loaded); });
  if (noCache) {
    fetch<T>(table, done);
    return done.future();
  }
  Futures::background(
      [=] { return ObjectStore::readObject<Ref<T>>(table.file(), ObjectStore::Fields::All); })
      .then(
          this,
          [=, this](const Ref<T>& kept) {
            // Any difference counts, not just a newer number: with 8 at the server, a stored 7 and
            // a stored 9 are both fetched anew. So is a null table.
            bool isCurrent = kept && static_cast<unsigned>(kept->version) == table.version;
            isCurrent ? done.complete(kept) : fetch<T>(table, done);
          },
          [=, this](const Error& error) {
            note(table.fileName, error);
            fetch<T>(table, done);
          });
  return done.future();
}

template <class T>
void MasterService::fetch(const MasterTable& table, const Completer<Ref<T>>& done) {
  // The reply is taken as bytes, which lets the parsing happen in the background and the party's
  // reply be parsed twice.
  post<JsonBytes>(make<RestMethod>("get", table.path()))
      .onProgress(this, [=](double ratio) { done.setProgress(ratio); })
      .chain(this,
             [=, this](const JsonBytes& reply) {
               // Chosen at compile time, since the party table alone has scripts to be stored
               // before it.
               if constexpr (std::is_same_v<T, PartyManager>) {
                 return parseAndKeepParties(this, reply.bytes, table);
               } else {
                 return parseAndKeep<T>(reply.bytes, table);
               }
             })
      .then(
          this, [=](const Ref<T>& loaded) { done.complete(loaded); },
          [=](const Error& error) { done.completeError(error); });
}
