/*
 * Turns a page of certificates into rows with the text of what is left to do, and passes on the
 * tapped one together with the place in the list.
 */
#include "scenes/cert/UnAchivedUI.h"

#include "helper/reward/CertHelper.h"
#include "lumcomponents/UI.h"
#include "lumcomponents/list/UIList.h"
#include "scenes/cert/CertRow.h"

namespace {

Ref<UIList> createCertList(const Ref<Container>& container, double width, double height) {
  UI::create(container, CertRow::listLayout(width), width, height);
  return UI::findViewById<UIList>("list");
}

}  // namespace

// The base is built before `options_`, so the list must take its size from the parameter.
UnAchivedUI::UnAchivedUI(const Ref<Container>& container, Ref<PaginationData> data,
                         const Options& options)
    : AbstractPaginationHelper(createCertList(container, options.width, options.height),
                               std::move(data)),
      options_(options) {}

ValueList UnAchivedUI::createListData(const ValueList& certs) {
  ValueList rows;
  for (const Value& entry : certs) {
    auto cert = entry.toObject<CertInfo>();
    rows.push_back(
        CertRow::of(cert, CertHelper::getRestText(*cert, options_.showAchieved, options_.counter)));
  }
  return rows;
}

// The certificate comes from the row itself, so the index isn't needed.
void UnAchivedUI::onSelected(int, const Value& row) {
  sigPush.dispatch(row["cert"].toObject<CertInfo>(), paginationData->currentPage(),
                   uiList->scrollPositionY());
}
