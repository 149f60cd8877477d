#pragma once

#include <array>

#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "ui/component/CachedTextField.h"
#include "zel/ui/component/TmButton.h"

class Badge;
class FadingControls;
class TransparentTouchButton;
class Tween;
class ViewerInfoHeader;

/// All that stands before a job's animation. Its owner changes `shows` and calls `refresh`; the
/// view then knows what is to be seen and touched.
class WorkingSceneView : public ViewOf<WorkingSceneView> {
 public:
  static constexpr auto File = "work/working.svg";

  enum class Mode : std::uint8_t { Menu, Header, Faded };

  WorkingSceneView();
  ~WorkingSceneView() override;

  Mode mode() const { return mode_; }
  /// `Faded` comes by itself, when the timer of `fading` runs out.
  void setMode(Mode mode);
  Ref<FadingControls> fading;

  struct {
    bool menuButtons = true;  // off while the camera, the board or an offer has the screen
    bool anything = true;     // off for pictures of the job alone
    int unread = 0;
    bool beginnerHint = false;  // until the menu next leaves
    bool videoButton = false;
  } shows;
  void refresh();

  /// They keep their looks.
  void enableMenuButtons(bool enabled);
  void avoidBanner();

  /// The two friends, of a job that has any.
  void nameCompanions(const QStringList& names);

  Part<Text> tfName{this, "tfName"};
  Part<CachedTextField> ctfDate{this, "ctfDate"};
  Part<TmButton> btnCancelWork{this, "ButtonCancelWork"}, btnGoRoom{this, "ButtonGoRoom"};
  Ref<TmButton> btnCamera, btnMail, btnCert, btnBeginner, btnRemoveBanner, btnVideo;
  Ref<ViewerInfoHeader> header;
  Ref<TransparentTouchButton> btnKingPoint;

 protected:
  void setUp() override;

 private:
  void addMenu();
  void addHeader();
  void slideFooterIn();
  std::array<TmButton*, 4> menuButtons() const;

  Part<Container> controls_{this, "controls"}, menu_{this, "menu"}, caption_{this, "caption"},
      companions_{this, "companions"}, footer_{this, "footer"};
  Part<Text> tfFriend1_{this, "tfFriend1"}, tfFriend2_{this, "tfFriend2"};
  Ref<Badge> badge_;
  Part<Node> hint_{this, "shareHintBeginnerChallenge"};
  Ref<Tween> slide_;
  Mode mode_ = Mode::Menu;
};
