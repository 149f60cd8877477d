#pragma once

#include <functional>
#include <memory>

#include "ui/popup/Popup.h"

/// What the choice of a popup must know of parts of the game that stand above it. They register
/// their answers at the start; until then there is nothing to offer.
class PopupGame {
 public:
  virtual ~PopupGame() = default;

  virtual bool isExplainFriendPointDue() const { return false; }
  virtual bool isPhotoBonusDue() const { return false; }  // of the room contest
  /// The first pack on sale may be offered; asks no server.
  virtual bool isPackAvailable() const { return false; }
};

/// Chooses the one popup that a loading screen leaves for the screen after it.
class PopupChoice {
 public:
  PopupChoice() = delete;

  enum class Kind : std::uint8_t {
    None,
    Fourkoma,  // today's comic strip
    ExplainUsingFriendPoint,
    AddFriend,
    PhotoBonus,
    FatigueRecovery,
    Ad,
    PackItem,
  };
  /// Where the loading screen leads to.
  enum class Destination : std::uint8_t { Home, Visit, VisitOnStrokeTour, Work, Travel, Other };

  /// Empties the queue and puts in the popup that fits, if any.
  static void fillQueue(Destination destination);
  static Kind choose(Destination destination);

  /// Who makes the popups of a kind. Without a maker, none of that kind comes up.
  static void setMaker(Kind kind, std::function<Ref<Popup>()> maker);
  static void setGame(std::shared_ptr<PopupGame> game);

  /// The game starts anew: the comic strip may come up again, and the first advertisement waits for
  /// the second occasion.
  static void reset();
};
