/*
 * Turns errors into text for the player and shows it in a dialog. show() chooses by what the error
 * holds: a server's error goes to getErrorMessage(), a purchase to its own alerts, a list of
 * parallel results to one joined text, and the rest to toString(). getErrorMessage() itself falls
 * back on toString(), which replaces words that would mean nothing to a player with the sentence
 * about a bad network.
 */
#include "util/DisplayErrorUtil.h"

#include <algorithm>

#include "async/Futures.h"
#include "model/DebugConfig.h"
#include "model/Master.h"
#include "model/shop/PurchaseEvent.h"
#include "quorbi/model/Errors.h"
#include "quorbi/model/JsonRpcError.h"
#include "ui/dialog/TamveloDialog.h"

namespace {

const QString badNetwork = "通信に失敗しました。通信状況がよい状態で再度お試しください。";

/// What the game says is Japanese. The words of machines are not: "Connection closed".
bool isForPlayers(const QString& text) {
  // One such letter is enough, so a mixed text like "エラー 404" passes.
  return std::ranges::any_of(text, [](QChar letter) {
    auto script = letter.script();
    return script == QChar::Script_Hiragana || script == QChar::Script_Katakana ||
           script == QChar::Script_Han;
  });
}

Future<> showPurchase(const PurchaseEvent& event) {
  if (event.isCancel()) return TamveloDialog::showAlert("キャンセル", "購入をキャンセルしました");
  if (event.isDeffered()) return TamveloDialog::showAlert("支払い保留", "お支払いが保留中です");
  return TamveloDialog::showAlert("エラー", "エラーが発生しました " + event.type());
}

}  // namespace

Future<> DisplayErrorUtil::show(const Error& error) {
  // Comes first, so a server's error with a list in its data isn't taken for parallel results.
  if (error.kind == Error::Kind::Server) {
    return TamveloDialog::showAlert("", getErrorMessage(error));
  }
  if (auto purchase = PurchaseEvent::in(error)) return showPurchase(*purchase);
  if (auto results = resultsOf(error); !results.empty()) return showParallelResult(results);
  return TamveloDialog::showAlert("エラー", "エラーが発生しました " + toString(error));
}

Future<> DisplayErrorUtil::timeout() {
  return TamveloDialog::showAlert("", badNetwork);
}

QString DisplayErrorUtil::getErrorMessage(const Error& error) {
  switch (error.code) {
    case Errors::TOO_MUCH_CONTENTION:
      return "通信に失敗しました。1分ほど時間をおいてからアクセスし直してください。";
    case Errors::NG_WORD:
      return "入力したテキストに、使用できないNGワードが含まれています。" + error.data.toString() +
             "はNGワードです。";
    case Errors::ALREADY_GOT_FOURKOMA_BONUS:
      return "ボーナスは既に受け取り済みです。";
    case Errors::ALREADY_GOT_SHARE_BONUS:
      return "シェアが完了しました。シェアボーナスは既に受け取り済みです。";
    case JsonRpcError::REQUEST_TIMEOUT:
      return badNetwork;
    default:
      // A code below 0 that has no case above doesn't show its message directly but goes through
      // toString().
      if (error.code >= 0 && !error.message.isEmpty()) return error.message;
      return "通信エラーが発生しました " + toString(error);
  }
}

QString DisplayErrorUtil::reason(const Error& error) {
  // The first failure speaks for all, and the recursion reaches into parallel loads nested in one
  // another.
  for (const auto& result : resultsOf(error)) {
    if (result->isError()) return reason(result->error());
  }
  // A code below 0 gets the network sentence unless it is TOO_MUCH_CONTENTION, which has wording
  // of its own.
  bool hasWords = (error.kind == Error::Kind::Server || error.kind == Error::Kind::General) &&
                  (error.code >= 0 || error.code == Errors::TOO_MUCH_CONTENTION);
  return hasWords ? getErrorMessage(error) : badNetwork;
}

QString DisplayErrorUtil::toString(const Error& error) {
  if (DebugConfig::isDevelopment) return detail(error);
  bool isServers = error.kind == Error::Kind::Server;
  bool isRefusal = isServers && error.code >= 0 && error.code != JsonRpcError::REQUEST_TIMEOUT;
  // A server's refusal may keep foreign words: code 5 with "Full" gives "Full", while the same
  // word in an error of another kind gives the network sentence.
  if (!isForPlayers(error.message) && (!isRefusal || error.message.isEmpty())) return badNetwork;
  return isServers ? error.message : detail(error);
}

QString DisplayErrorUtil::toString(const std::vector<Ref<ParallelResult>>& results) {
  QStringList lines;
  for (const auto& result : results) {
    if (result->isError()) lines << toString(result->error());
  }
  lines.removeDuplicates();  // without a network all fail for one reason
  return lines.join('\n');
}

QString DisplayErrorUtil::detail(const Error& error) {
  return error.kind == Error::Kind::Server ? JsonRpcError::toString(error) : error.toString();
}

Future<> DisplayErrorUtil::showNoItemError(const Error& error) {
  return TamveloDialog::showAlert("アイテム不足エラー", showNoItemMessage(error));
}

QString DisplayErrorUtil::showNoItemMessage(const Error& error) {
  bool namesItems = error.code == Errors::NO_ITEM && error.data.isList();
  // Without a list there is nothing to count, so the error's own message serves.
  if (!namesItems || error.data.toList().empty()) return error.message;
  QString message;
  for (const Value& item : error.data.toList()) {
    // Each entry is a pair of item id and missing number. An unknown id with 3 reads
    // "不明なアイテムが3個たりません。", and a number of the wrong type counts as 0.
    auto info = item[0].isNumber() ? Master::getItemInfoById(item[0].toInt()) : nullptr;
    int missing = item[1].isNumber() ? item[1].toInt() : 0;
    message += QStringLiteral("%1が%2個たりません。\n")
                   .arg(info ? info->name : "不明なアイテム")
                   .arg(missing);
  }
  return message;
}

std::vector<Ref<ParallelResult>> DisplayErrorUtil::resultsOf(const Error& error) {
  std::vector<Ref<ParallelResult>> results;
  if (!error.data.isList()) return results;
  for (const Value& entry : error.data.toList()) {
    auto result = entry.isObject() ? entry.toObject<Object>().as<ParallelResult>() : nullptr;
    // One entry of another kind rejects the whole list, so callers never get a partial one.
    if (!result) return {};
    results.push_back(result);
  }
  return results;
}

Future<> DisplayErrorUtil::showParallelResult(const std::vector<Ref<ParallelResult>>& results) {
  return TamveloDialog::showAlert("エラー", toString(results));
}
