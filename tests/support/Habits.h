#pragma once

#include "support/Journey.h"

class ItemIconButton;
class ItemInfo;
class MyRoomScene;

/// A journey whose player knows his way about: the steps that he takes again and again, all by
/// taps. Each says where it begins, and leaves him in the middle of what it has set off.
class Habits : public Journey {
 public:
  using ItemTest = std::function<bool(const ItemInfo&)>;
  /// Where no button stands in a room.
  static constexpr QPointF Floor{700, 300};

  /// Null while another screen is in front.
  static Ref<MyRoomScene> home();
  /// A room is in front, his own or another's, and nothing plays in it.
  static bool rests();

  // Listening.

  /// Reads on, gives the first answer, turns offers down and closes what comes up.
  void talkUntil(const std::function<bool()>& isOver, Line line = Line::current());
  void hear(const char* words, Line line = Line::current());
  void rest(Line line = Line::current()) { talkUntil(rests, line); }
  /// Hears the words, and takes a picture when they have been said.
  void lookAt(const char* words, const char* name, Line line = Line::current());

  // In a room, as soon as it rests.

  void openMenu(Line line = Line::current());
  void choose(const char* button, Line line = Line::current());
  /// The first food or bath of the list.
  void useFirst(const char* button, Line line = Line::current());
  /// By its key in the stand-in's table, and without companions.
  void goToWork(const QString& job, Line line = Line::current());
  /// When the opening asks for it.
  void giveName(const QString& name, Line line = Line::current());

  // From wherever the bar shows.

  void goToTown(Line line = Line::current());
  /// By the name of its button in the town, such as "btnAirport".
  void goTo(const char* house, Line line = Line::current());
  void goShopping(Line line = Line::current());

  // On other screens.

  /// The first such cell on the page of the list in front; or null.
  static Ref<ItemIconButton> cellWhere(const ItemTest& test);
  /// Taps the cell of that item; without a name, the first.
  void pick(const QString& item = {}, Line line = Line::current());
  /// In the atelier, which asks a beginner for it; he ends where he began.
  void makeAMacaroon(Line line = Line::current());
  /// After an outing, for the one whom that button stands for.
  void giveSouvenir(const char* slot, const QString& item = {}, Line line = Line::current());
  /// Through the screen for typing that the field opens.
  void write(const char* field, const QString& text, Line line = Line::current());

 private:
  void goOn();
};
