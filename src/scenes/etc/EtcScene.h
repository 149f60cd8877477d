#pragma once

#include "scenes/etc/MenuListScene.h"

/// The Other menu: the ways to everything that has no place of its own. Over the title or a failed
/// start, where there may be no player yet, it offers only what helps to get the game going.
class EtcScene : public MenuListScene {
 public:
  /// With an entry that makes the device forget its login, for a start that fails.
  explicit EtcScene(bool showDisconnectItem = false)
      : MenuListScene("そのほか"), showDisconnectItem_(showDisconnectItem) {}

 protected:
  void initialize() override;
  std::vector<Row> rows() override;
  bool hasCloseButton() const override;

 private:
  void addDeveloperRows(std::vector<Row>& rows);
  void addGameRows(std::vector<Row>& rows);
  template <class Page>
  Row page(const QString& label);

  void showNews();
  void showLoginBonus();
  void showPastEvents();
  void showPastContests();
  void offerWorkBonus();
  void deleteAll();

  bool showDisconnectItem_;
};
