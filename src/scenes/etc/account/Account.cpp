/*
 * Weighs what the platform knows of the person against the player's record on the device, and the
 * iOS version against what Apple's sign-in needs. A person who doesn't match the record leads to a
 * restart.
 */
#include "scenes/etc/account/Account.h"

#include "helper/ad/AdConfig.h"
#include "helper/system/ReinitializeHelper.h"
#include "model/player/UserData.h"
#include "platform/device/Device.h"
#include "quorbi/model/QuorbiConfig.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/toast/Toast.h"
#include "zel/util/OsUtil.h"

Ref<Person> Account::person() {
  const Ref<Person>& known = Quorbi::current()->config()->user;
  return known ? known : make<Person>();
}

bool Account::keepsPlayer() {
  if (!Quorbi::current()->isAccountInDoubt() && person()->id == UserData::viewer()->personId) {
    return true;
  }
  // The restart has been asked for by the time the caller gets false, so he must stop there.
  ReinitializeHelper::restartToSignIn();
  return false;
}

void Account::copyUserId() {
  Device::setClipboard(UserData::viewer()->id);
  Toast::show("ユーザーIDをコピーしました", 1);
}

bool Account::lacksAppleSignIn() {
  // 12 is too old and 13 will do; off iOS this is false.
  return OsUtil::isIos() && OsUtil::iOsVersion() < 13;
}

bool Account::refusesApple() {
  if (!lacksAppleSignIn()) return false;
  TamveloDialog::showAlert(
      "", "AppleアカウントでのサインインはiOSのバージョンが13以上でないと利用できません。");
  return true;
}

bool Account::offersOnlyMail() {
  return lacksAppleSignIn() && !AdConfig::enabledInsentive();
}
