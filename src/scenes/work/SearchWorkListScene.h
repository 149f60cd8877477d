#pragma once

#include "model/reward/CertInfo.h"
#include "scenes/common/RowListPage.h"

/// The jobs that are still locked, each with what its certificate asks for.
class SearchWorkListScene : public RowListPage {
 public:
  explicit SearchWorkListScene(std::vector<Ref<CertInfo>> certs) : certs_(std::move(certs)) {}

  /// In one line, the last condition first.
  static QString shortText(const QStringList& conditions);

 protected:
  void initialize() override;
  void onRow(const Value& row) override;

 private:
  std::vector<Ref<CertInfo>> certs_;
};
