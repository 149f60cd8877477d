/*
 * Turns a campaign's percentages, where 100 is the usual value, into a banner or a line of text.
 * Both take their end date from endText and their wording from firstRaised, which names a single
 * advantage even if there are several. Outside the campaign's time there is no banner, no text,
 * and neither kind of campaign is reported.
 */
#include "helper/reward/CampaignHelper.h"

#include "platform/art/View.h"
#include "platform/clip/Clip.h"
#include "platform/text/Text.h"
#include "util/DisplayStringUtil.h"
#include "zel/time/GameClock.h"

namespace {

class CampaignText : public ViewOf<CampaignText> {
 public:
  static constexpr auto File = "ui/campaign.svg";

  Part<Node> paper{this, "paper"};
  Part<Clip> icon{this, "icon"};
  Part<Text> tfCampaign{this, "tfCampaign"}, tfExpireDate{this, "tfExpireDate"};
};

struct Factor {
  const char* icon;
  QString banner, line;
};

/// The first one that is better than usual.
std::optional<Factor> firstRaised(const Campaign& campaign) {
  auto raised = [](int percent, const char* icon, const QString& banner, const QString& line) {
    QString factor = DisplayStringUtil::percentToFactor(percent);
    return Factor{icon, banner + factor, line + " " + factor + "!"};
  };
  // The order of these tests is the order of precedence: a campaign that raises both salary and
  // miles shows the salary alone.
  if (campaign.workSalary > 100) return raised(campaign.workSalary, "tolmi", "給料が", "バイト代");
  // Fatigue is better when lower, so it can't go through raised. A value of 70 reads "つかれ30%減",
  // and 50 has its own wording.
  if (campaign.workFatigue < 100) {
    QString text = campaign.workFatigue == 50
                       ? "つかれ半分"
                       : QStringLiteral("つかれ%1%減").arg(100 - campaign.workFatigue);
    return Factor{"fatigue", text, text + "!"};
  }
  if (campaign.strokeBonusTolmi > 100) {
    return raised(campaign.strokeBonusTolmi, "nade", "なでボーナス", "なでボーナス");
  }
  if (campaign.strokeFriendPoint > 100) {
    return raised(campaign.strokeFriendPoint, "friend", "友情ポイント", "友情ポイント");
  }
  if (campaign.workMile > 100) return raised(campaign.workMile, "mile", "入手マイル", "入手マイル");
  return {};
}

bool isOn(const Campaign& campaign) {
  return campaign.isDuring(GameClock::now());
}

QString endText(const Campaign& campaign) {
  // The space at the end separates the date from the line that getDisplayText appends.
  return DisplayStringUtil::date_MDHMM(campaign.endDate) + "まで ";
}

}  // namespace

Ref<Node> CampaignHelper::createCamplaignTextSprite(const Campaign& campaign) {
  auto factor = isOn(campaign) ? firstRaised(campaign) : std::nullopt;
  if (!factor) return nullptr;
  auto banner = make<CampaignText>();
  banner->icon->gotoAndStop(factor->icon);
  banner->tfCampaign->setText(factor->banner);
  banner->tfExpireDate->setText(endText(campaign));
  // The texts must be set before they are measured. With tfCampaign at x = 10 and 100 wide, the
  // date starts at 126; if that is 80 wide, the paper gets a width of 218.
  banner->tfExpireDate->setX(banner->tfCampaign->x() + banner->tfCampaign->textWidth() + 16);
  banner->paper->setWidth(banner->tfExpireDate->x() + banner->tfExpireDate->textWidth() + 12);
  return banner;
}

QString CampaignHelper::getDisplayText(const Campaign& campaign) {
  if (!isOn(campaign)) return {};
  // A running campaign without a raised factor still gives its end date.
  auto factor = firstRaised(campaign);
  return endText(campaign) + (factor ? factor->line : QString());
}

bool CampaignHelper::isWorkCampaign(const Campaign& campaign) {
  // Tests the percentages themselves instead of firstRaised, so one campaign can count for both
  // work and strokes.
  return isOn(campaign) &&
         (campaign.workSalary > 100 || campaign.workFatigue < 100 || campaign.workMile > 100);
}

bool CampaignHelper::isStrokeCampaign(const Campaign& campaign) {
  return isOn(campaign) && (campaign.strokeBonusTolmi > 100 || campaign.strokeFriendPoint > 100);
}
