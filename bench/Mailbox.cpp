/*
 * Fills a list with 500 made-up messages and times building the page around it together with its
 * first frame.
 */
#include "HomeGame.h"
#include "Measures.h"
#include "lumcomponents/UI.h"
#include "lumcomponents/list/UIList.h"
#include "scenes/message/MessageList.h"
#include "scenes/message/UIXml.h"

namespace {

/// The unread tab with 500 presents, built anew and drawn with the pictures of its rows.
double buildMailbox() {
  HomeGame game;
  game.goHome();
  // The home makes way for an empty scene, so that its drawing doesn't count.
  Director::replaceScene(make<Scene>());
  game.frame();
  auto container = Director::runningScene()->addChild(make<Container>());
  Messages messages;
  for (int i = 0; i < 500; ++i) {
    auto message = make<Message>();
    message->keyString = QString::number(i);
    message->title = QString("%1こめのプレゼントを送ります").arg(i);
    // Each message is ten minutes older than the one before, so the newest comes first.
    message->created = QDateTime::fromSecsSinceEpoch(1'750'000'000 - 600 * i);
    message->items = {Item::create(30003, i + 1)};
    message->replies.resize(i % 3);
    messages.push_back(message);
  }
  double time = medianMs([&] {
    UI::create(container, UIXml::PAGES, 854, UIXml::HEIGHT);
    auto list = make<MessageList>(UI::findViewById<UIList>("list1"), MessageRow::Kind::Letter);
    list->show(messages);
    // Inside the timed call, since the drawing belongs to the figure.
    game.frame();
  });
  UI::clear();
  return time;
}

}  // namespace

static AddMeasure mailboxBuild("mailbox.build", buildMailbox);
