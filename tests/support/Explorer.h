#pragma once

#include <QHash>
#include <QString>
#include <map>
#include <random>
#include <vector>

/// The wanderer's sense of direction. It remembers where each choice has led, and picks the one
/// that is the first step towards the nearest thing that is still worth trying. A place is known by
/// the choices that it offers.
class Explorer {
 public:
  struct Option {
    QString name;  // the same whenever it is offered again
    QString kind;  // shared by the cells of a list, of which a few tell as much as all
    int wear = 0;  // of one that was never tried: what only leads away waits for the rest
  };

  explicit Explorer(std::mt19937& dice) : dice_(dice) {}

  /// These are on offer now, as the outcome of what was taken last.
  void arrive(const std::vector<Option>& options);
  /// Of those, by their order.
  int best();
  int anySeldomTaken();
  void take(int option);
  /// What comes next isn't the outcome of a choice.
  void loseTrack() { last_ = None; }

  int tried() const;

 private:
  static constexpr int None = -1;
  struct Way {
    int kind, wear;
    int tries = 0, sought = 0;
    int leadsTo = None;  // the last time, from whatever place
  };
  struct Place {
    std::vector<int> ways;
    std::map<int, int> leadsTo;
  };

  int wearOf(int way) const;

  std::mt19937& dice_;
  QHash<QString, int> wayNamed_, kindNamed_;
  std::map<std::vector<int>, int> placeOffering_;
  std::vector<Way> ways_;
  std::vector<Place> places_;
  std::vector<int> dullness_;  // of each kind: how often in a row it has brought no new kind
  std::vector<int> offered_;
  int here_ = None, from_ = None, last_ = None;
};
