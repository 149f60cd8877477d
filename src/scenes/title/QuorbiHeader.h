#pragma once

#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "quorbi/model/Person.h"
#include "zel/ui/component/TmButton.h"

class QuorbiHeaderView : public ViewOf<QuorbiHeaderView> {
 public:
  static constexpr auto File = "title/header.svg";

  Part<TmButton> btnLogin{this, "btnLogin"}, btnCurrentLogin{this, "btnCurrentLogin"};
  Part<TmButton> btnQuorbi{this, "btnQuorbi"}, btnCopy{this, "btnCopy"};
  Part<Text> ctfUserId{this, "ctfUserId"};
  Part<Container> textAlert{this, "textAlert"};
};

/// The player's account, along the top of the title: his id, and the ways to sign in, to the
/// account's settings and to the platform's site.
class QuorbiHeader : public QuorbiHeaderView {
 public:
  explicit QuorbiHeader(Ref<Person> user) : user_(std::move(user)) {}

  /// After it has been moved.
  void refreshTouchAreas();

 protected:
  void setUp() override;

 private:
  void refresh();
  void copyId();

  Ref<Person> user_;
};
