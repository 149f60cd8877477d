/*
 * Shows a guest's character inside a container, once its clip has loaded. Until then the figure is
 * empty, and `dispose` has to work in both states.
 */
#include "scenes/valentine/guests/GuestFigure.h"

#include "model/v2018/V2018Master.h"
#include "scenes/guest/list/GuestDetailDisplay.h"
#include "scenes/room/Chara.h"
#include "service/LoaderService.h"
#include "service/Services.h"
#include "util/FutureCreator.h"

GuestFigure::GuestFigure(const V2018GuestInfo& guest, double scale, bool inPose)
    : charaSwf_(guest.charaSwf), scale_(scale), inPose_(inPose) {}

GuestFigure::~GuestFigure() = default;

void GuestFigure::setUp() {
  static const std::map<QString, QString> Poses{
      {"hige", "sit_left"},  {"tono", "hatena"},         {"ke", "ojigi"},
      {"angel", "yorokobi"}, {"metal", "kiran"},         {"afuro", "special"},
      {"kigurumi", "age"},   {"daruma", "refuse"},       {"obake", "ukiuki"},
      {"komori", "ukiuki"},  {"nise_kurage", "special"}, {"teki", "komaru"},
      {"oni", "run_left"},   {"kurage", "hello"}};

  Container::setUp();
  auto appear = [this](const Ref<Loader>& clip) {
    chara_ = make<Chara>(clip, /*notPomul=*/true);
    GuestDetailDisplay::stand(chara_, *this, {}, scale_);
    // A guest without an entry in the table keeps the stance that he has after `stand`.
    if (inPose_ && Poses.contains(charaSwf_)) chara_->setAction(Poses.at(charaSwf_));
  };
  // The empty second handler swallows a failed load: the figure just stays empty and no error is
  // shown.
  FutureCreator::loader($loader().createCharaLoader("chara_" + charaSwf_)).then(this, appear, [] {
  });
}

void GuestFigure::dispose() {
  // The member is emptied before the character is disposed of, so a second call finds nothing left
  // to do here.
  if (chara_) std::exchange(chara_, nullptr)->dispose();
  Container::dispose();
}
