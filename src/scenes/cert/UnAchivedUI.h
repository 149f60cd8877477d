#pragma once

#include "helper/reward/CertUtil.h"
#include "ui/list/AbstractPaginationHelper.h"
#include "ui/list/SyncedPaginationData.h"

/// The pages of any certificates, in their order.
class SpecificCertData : public SyncedPaginationData {
 public:
  explicit SpecificCertData(CertUtil::Certs certs) : certs_(std::move(certs)) {}
  int lengthPerPage() const override { return 50; }

 protected:
  ValueList createAllData() override { return {certs_.begin(), certs_.end()}; }

 private:
  CertUtil::Certs certs_;
};

/// The pages of those that the player can go for now.
class UnAchivedCertData : public SpecificCertData {
 public:
  UnAchivedCertData()
      : SpecificCertData(CertUtil::sorted(UserData::viewer()->notAchievedCertInfo())) {}
  int lengthPerPage() const override { return 25; }
};

/// A list of certificates, with how much is left to do for each.
class UnAchivedUI : public AbstractPaginationHelper {
 public:
  struct Options {
    std::optional<Counter> counter;
    double width = 854, height = 491;
    bool showAchieved = false;  // those that are done say so
  };

  UnAchivedUI(const Ref<Container>& container, Ref<PaginationData> data, const Options& options);

  /// A row was tapped: on that page, scrolled so far.
  Signal<const Ref<CertInfo>&, int, double> sigPush;

 protected:
  ValueList createListData(const ValueList& certs) override;
  void onSelected(int index, const Value& row) override;

 private:
  Options options_;
};
