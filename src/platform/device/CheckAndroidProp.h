#pragma once

#include <QString>
#include <QStringList>

/// What an Android system says of its own build, for logs and error reports. The fields are named
/// after the properties, and stay empty when the device doesn't tell.
class CheckAndroidProp {
 public:
  explicit CheckAndroidProp(const QString& file);

  bool isSuccess = false;

  QString build_id, build_display_id, build_version_incremental, build_version_sdk,
      build_version_codename, build_version_release, build_date, build_date_utc, build_type,
      build_user, build_host, build_tags, build_description, build_fingerprint;
  QString product_model, product_brand, product_name, product_device, product_board,
      product_cpu_abi, product_cpu_abi2, product_manufacturer, product_locale_language,
      product_locale_region;

  static QStringList convertStringToArray(QString rawdata);
};
