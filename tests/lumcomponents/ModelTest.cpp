/*
 * Checks how loosely written JSON is read, and how a model loads replies into a list or form and
 * sends form values back. A reply is put into the site's pages before the request that needs it;
 * then time passes, and the signals heard and the resulting data are compared. Reading the signals
 * with taken() also empties them, so each check covers what came since the last one.
 */
#include <QJsonDocument>

#include "lumcomponents/container/UIForm.h"
#include "lumcomponents/list/UIList.h"
#include "lumcomponents/model/Model.h"
#include "lumcomponents/model/TinyJSON.h"
#include "support/Layouts.h"
#include "support/Site.h"

namespace {

// Keys come out sorted, as Qt's JSON objects keep them, so 'age' stands before 'user' whatever the
// order in the reply.
QString written(const Value& value) {
  if (!value) return "nothing";
  QJsonDocument document = QJsonDocument::fromVariant(value.toJson().toVariant());
  return QString(document.toJson(QJsonDocument::Compact)).replace('"', '\'');
}

TEST(ToolkitJson, ReadsLeniently) {
  const std::pair<QString, const char*> cases[] = {
      {" 12", "nothing"},
      {R"({"a":[],"b" x: -1.5e+3,"a":{},})", "{'a':{},'b':-1500}"},
      {"[ null , true,1-2, ]", "['','true',1]"},
      {R"(["a\\","\u0041\/\t\\n&amp;lt;"])", R"(['a\\','A/\t\\n<'])"},
      {R"({"\u0041":["cut)", R"({'\\u0041':['cut']})"},
      {QString(100'000, '['), "nothing"},
  };
  for (auto& [text, expected] : cases) EXPECT_EQ(written(TinyJSON::parse(text)), expected);
}

struct ToolkitModel : LayoutTest {
  void hear(const Ref<Model>& model) {
    model->sigLoaded.add(ear.get(), [this] { heard << "loaded"; });
    model->sigError.add(ear.get(), [this] { heard << "error"; });
  }
  Site site;
};

TEST_F(ToolkitModel, FillsAList) {
  const char* people =
      R"(action="load" path="r"><p id="no"><first>name</first><last>name</last></p>)";
  struct Case {
    const char *model, *reply, *rows;
  };
  // Null rows mean that an error is expected. With the people template, first and last both go to
  // name, joined by a space: A and B give 'A B', a lone C gives 'C'. In the loadJSON case name is
  // stored as user, and x, which the model does not list, is dropped.
  const Case cases[] = {
      {R"(action="loadXML" parse="feed.all.entry">)",
       R"(<feed xmlns="x"><all><entry><t>a &amp; b</t></entry><other/><entry>c</entry></all></feed>)",
       "[{'t':'a & b'},{'entry':'c'}]"},
      {R"(action="load">)", "<r>&lt;a&gt;1&lt;/a&gt;</r>", "[{'a':'1'}]"},
      {people, R"(<r><p id="1"><first>A</first><last>B</last></p><q/><p><last>C</last></p></r>)",
       "[{'name':'A B','no':'1'},{'name':'C'}]"},
      {people, "<r><p><first>A</first><last>B</last></p></r>", "[{'name':'A B'}]"},
      {R"(action="load"><r><all><p>label</p></all></r>)", "<r><all><p>A</p><p>B</p></all></r>",
       "[{'label':'A'},{'label':'B'}]"},
      {R"(action="loadJSON" path=".results"><name>user</name><age/>)",
       R"({"top":{"results":[{"name":"A","age":3,"x":1}]}})", "[{'age':'3','user':'A'}]"},
      {R"(action="loadAMF" service="all">)", R"({"result":["A"]})", "['A']"},
      {R"(action="loadAMF" service="all">)", R"({"error":{"code":1}})", nullptr},
      {R"(action="loadJSON">)", "<html/>", nullptr},
      {R"(action="load" path="r.none">)", "<r/>", nullptr},
      {R"(action="load">)", R"(<!DOCTYPE r [<!ENTITY e "x">]><r><a>&e;</a></r>)", nullptr},
  };
  for (auto [model, reply, rows] : cases) {
    SCOPED_TRACE(reply);
    site.pages["/data"] = reply;
    auto list = create<UIList>("<list><data><old/></data><model url='" + site.address("/data") +
                               "' " + model + "</model></list>");
    hear(list->model());
    pass(100ms);
    EXPECT_EQ(taken(), rows ? "loaded" : "error");
    // After an error the list must still hold the row it was created with.
    EXPECT_EQ(written(list->data()), rows ? rows : "[{'label':'old'}]");
  }
}

TEST_F(ToolkitModel, APullLoadsOnceMoreAndRowsOfOddColoursAreShown) {
  site.pages["/data"] = R"(["old"])";
  auto list = create<UIList>("<longList pullDownRefresh='true'><model action='loadJSON' url='" +
                             site.address("/data") + "'/></longList>");
  hear(list->model());
  see("old");
  // This must be in place before the pull. One colour is a lone minus, the other is too large for
  // a signed 32-bit number.
  site.pages["/data"] = R"([{"label":"new","$colour":-},{"label":"b","$colour":4294967295}])";
  press(300, 20);
  for (int y = 40; y <= 600; y += 40) {
    moveTo(300, y);
    pass(20ms);
  }
  driver.release();
  pass(1s);
  EXPECT_TRUE(shows("new") && !shows("old") && !shows("refreshing..."));
  EXPECT_EQ(taken(), "loaded loaded");
}

TEST_F(ToolkitModel, LoadsAndSendsAFormSideBySide) {
  site.pages = {{"/me", "<me><name>ぽむ</name></me>"}, {"/send", R"({"answer":"ありがとう"})"}};
  auto form = create(QString(R"(<vertical><vertical id="form">
        <model url="%1" action="load"/>
        <sendModel url="%2" sendBy="get" action="send"><m><q>name</q><x>missing</x></m></sendModel>
        <input id="name">a&amp;b</input><label id="answer"/></vertical></vertical>)")
                         .arg(site.address("/me"), site.address("/send")));
  Ref<Model> model = UI::findViewById<UIForm>("form")->model();
  hear(model);
  see("ぽむ");
  EXPECT_EQ(taken(), "loaded");
  EXPECT_TRUE(site.asked.contains("/send?q=a%26b"));

  model->sendData("xml");
  // With an empty address the one from sendModel is used, and this action also reads the reply,
  // which fills the answer label.
  model->sendURL({}, "sendAndLoadJSON");
  see("ありがとう");
  EXPECT_TRUE(site.requests.last().contains("text/xml"));
  EXPECT_TRUE(site.requests.last().endsWith("<m><q>ぽむ</q><x>missing</x></m>"));
  taken();

  // Neither a failed load nor one that was replaced leaves a reader behind.
  model->loadXML(site.address("/gone"));
  pass(100ms);
  // No time passes before the next load replaces this one, so the two together give a single
  // "loaded".
  model->loadJSON(site.address("/send"));
  model->loadXML(site.address("/me"));
  pass(100ms);
  model->sendURL("http://example.com/plain");
  pass(100ms);
  EXPECT_EQ(taken(), "error loaded error");

  // The space and ~ are escaped, @ and / stay, and the kana is dropped.
  EXPECT_EQ(Model::queryString("a b~@/あ"), "a%20b%7E@/");
  EXPECT_EQ(Model::addSlashes("'あ\""), "\\'\\\"");
}

}  // namespace
