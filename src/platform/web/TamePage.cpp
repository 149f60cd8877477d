/*
 * Rewrites HTML into a smaller dialect of known elements, attributes with bounded numbers and
 * simple style rules, and gives nothing back when the estimated cost of its layout passes a limit.
 * `Tamer` goes through the input once: text is copied by `writeText`, tags go by way of `readTag`
 * to `open` or `close`, which keep a stack of open elements so that the output is properly nested.
 * Style sheets are gathered on the way and filtered at the end, when the number of written
 * elements is known. Picture links are replaced by numbers into the page's list. The result is
 * moved out, so a `Tamer` serves for one page.
 */
#include "platform/web/TamePage.h"

#include <QHash>
#include <QRegularExpression>
#include <QSet>
#include <vector>

namespace {

using Names = QSet<QString>;

// Splits at single spaces, so a list that goes on in another literal needs a space at the seam, or
// two names become one.
Names namesIn(const char* text) {
  QStringList list = QString::fromLatin1(text).split(' ');
  return {list.begin(), list.end()};
}

/// Whether no number in a value, colours apart, is further from 0.
bool hasSmallNumbers(const QString& value, double largest) {
  static const QRegularExpression token(R"(#[0-9a-fA-F]+|[0-9.]+([eE][-+]?[0-9]+)?)");
  static const QRegularExpression endless(R"(\b(inf|infinity|nan)\b)",
                                          QRegularExpression::CaseInsensitiveOption);
  for (auto at = token.globalMatch(value); at.hasNext();) {
    QString number = at.next().captured();
    // Signs are not part of the token, so -300 is judged as 300. Exponents count: 2e3 passes for a
    // limit of 2000, 1e9 does not.
    if (!number.startsWith('#') && !(number.size() < 10 && number.toDouble() <= largest)) {
      return false;
    }
  }
  return !value.contains(endless);
}

/// The largest number that an attribute or a style of that name may have; 0 for unknown names.
double largestFor(const QString& name) {
  static const Names plain = namesIn(
      "color background background-color bgcolor bordercolor link text align valign width height "
      "max-width font-weight font-style text-align text-decoration text-transform vertical-align "
      "white-space float list-style list-style-type line-height border-color border-style "
      "border-collapse start type dir");
  // The exact names come before the prefixes: `border-color` gets 2000 here, while
  // `border-left-color` falls through to 255 and `border-width` to 20.
  if (plain.contains(name)) return 2000;
  if (name.startsWith("margin") || name.startsWith("padding") || name == "text-indent") return 300;
  if (name.startsWith("border")) return name.endsWith("color") ? 255 : 20;
  if (name == "font-size") return 72;
  if (name == "cellpadding" || name == "cellspacing" || name == "letter-spacing") return 40;
  return name == "size" ? 7 : 0;
}

bool isTame(const QString& name, const QString& value) {
  static const QRegularExpression simple(R"(^[-+#%.,! a-zA-Z0-9]*(rgba?\([%., 0-9]*\))?$)");
  static const QRegularExpression word("^[-a-z]{1,30}$");
  double largest = largestFor(name);
  if (largest == 0 || value.size() > 80 || !name.contains(word) || !value.contains(simple)) {
    return false;
  }
  // The parts of a colour are cut off before measuring. In "1px solid rgb(255,0,0)" for `border`
  // just the 1 is compared with 20; the 255 would have it refused.
  return hasSmallNumbers(value.section("rgb", 0, 0), largest);
}

/// Reads a page's markup and writes the tame one.
class Tamer {
 public:
  Tamer(const QString& html, const TamePage::Sheets& sheets) : in_(html), sheets_(sheets) {}

  std::optional<TamePage> tame() {
    while (at_ < in_.size() && weight_ <= MaxWeight) {
      qsizetype tag = find(u"<");
      writeText(QStringView(in_).mid(at_, tag - at_));
      at_ = tag;
      if (at_ < in_.size()) readTag();
    }
    closeDownTo(0);
    if (weight_ > MaxWeight) return std::nullopt;
    // Has to wait for the end of the input, since it needs the final `tries_` and the gathered
    // sheets. It may still add pictures to `page_`.
    QString rules = tameRules();
    page_.html = "<html><head><title>" + title_ + "</title><style>" + rules +
                 "</style></head><body" + body_ + ">" + out_ + "</body></html>";
    return std::move(page_);
  }

 private:
  using Attributes = QHash<QString, QString>;
  struct Open {
    QString name;
    int rows = 0, columns = 0, inRow = 0;  // of a table
    // A cell with a colspan of 2 and a rowspan of 3 adds 3, 3. The next row makes that 2, 2, the
    // one after it 1, 1, and the third drops both places.
    std::vector<int> reaching;             // for each place of its row, the rows still taken
  };

  // What a page costs to lay out, in letters. Inside a table all is laid out twice.
  static constexpr double MaxWeight = 250'000, ElementWeight = 20, LineWeight = 10;
  // How often a rule may be tried against an element.
  static constexpr double MaxMatches = 1'000'000;

  // Gives the end of the input when nothing is found, so callers then take the whole rest.
  qsizetype find(QStringView text) const {
    qsizetype found = in_.indexOf(text, at_, Qt::CaseInsensitive);
    return found < 0 ? in_.size() : found;
  }
  // Doubles for each open table: inside of three, a letter weighs 8.
  void weigh(double weight) { weight_ += weight * (1 << tables_); }

  QString readWhile(bool (*belongs)(QChar)) {
    qsizetype from = at_;
    while (at_ < in_.size() && belongs(in_[at_])) ++at_;
    return in_.mid(from, at_ - from);
  }
  // Stops in front of `end`, which the caller has to skip or read itself.
  QString readUpTo(QStringView end) {
    qsizetype from = std::exchange(at_, find(end));
    return in_.mid(from, at_ - from);
  }
  bool skip(QChar c) {
    bool isThere = at_ < in_.size() && in_[at_] == c;
    at_ += isThere;
    return isThere;
  }

  void readTag() {
    // Tags that leave nothing in the output count too, so a long run of them also reaches the
    // limit.
    weight_ += 1;
    if (QStringView(in_).mid(at_).startsWith(u"<!--")) {
      // Without an end mark `find` gives the size, and 3 more would lie outside. The remark then
      // takes the rest of the input.
      at_ = std::min(find(u"-->") + 3, in_.size());
      return;
    }
    ++at_;
    bool ends = skip('/'), isRemark = skip('!') || skip('?');
    QString name = readWhile([](QChar c) { return c.unicode() < 128 && c.isLetterOrNumber(); });
    // A lone sign, as in "a < b", is text. It has been skipped already, so reading goes on behind
    // it.
    if (name.isEmpty() && !ends && !isRemark) return writeText(u"&lt;");
    // Read for end tags and remarks as well, since this is what moves `at_` behind the closing
    // bracket.
    Attributes attributes = readAttributes();
    if (!isRemark) ends ? close(name.toLower()) : open(name.toLower(), attributes);
  }

  Attributes readAttributes() {
    Attributes all;
    auto isBlank = [](QChar c) { return c.isSpace() || c == '/'; };
    auto isSpace = [](QChar c) { return c.isSpace(); };
    for (readWhile(isBlank); at_ < in_.size() && !skip('>'); readWhile(isBlank)) {
      if (++weight_ > MaxWeight) break;
      QString name =
          readWhile([](QChar c) { return !c.isSpace() && c != '=' && c != '>' && c != '/'; });
      QString value;
      readWhile(isSpace);
      if (skip('=')) {
        readWhile(isSpace);
        if (skip('"') || skip('\'')) {
          QChar quote = in_[at_ - 1];
          // If the closing quote is missing, the value takes the rest of the input.
          value = readUpTo(QStringView(&quote, 1));
          skip(quote);
        } else {
          value = readWhile([](QChar c) { return !c.isSpace() && c != '>'; });
        }
      }
      // An attribute without a value is kept with an empty one; of two with the same name, the
      // later wins.
      all[name.toLower()] = value;
    }
    return all;
  }

  void open(const QString& name, const Attributes& attributes) {
    static const Names empty = namesIn("br hr img");
    static const Names known = namesIn(
        "a address b big blockquote center cite code dd dfn div dl dt em font h1 h2 h3 h4 h5 h6 i "
        "kbd li nobr ol p pre s samp small span strong sub sup table td th tr tt u ul var");
    if (name == "script" || name == "style" || name == "title") {
      // Taken as raw text, so that a bracket in a script doesn't begin a tag. The end tag is left
      // for `readTag`, and `close` ignores it because these names are not put on the stack.
      QString inside = readUpTo(QString("</" + name));
      if (name == "style") addSheet(inside);
      if (name == "title") title_ = inside.left(200).replace('<', "&lt;");
    } else if (name == "link") {
      if (!attributes["rel"].contains("stylesheet", Qt::CaseInsensitive)) return;
      // The count comes first, so that `sheets_` isn't asked for more than the limit.
      if (++linked_ <= TamePage::MaxSheets) addSheet(sheets_(linkOf(attributes["href"])));
    } else if (name == "body") {
      body_ = written(attributes);
    } else if (empty.contains(name)) {
      if (name == "img" && ++shown_ > TamePage::MaxPictures) return;
      if (isBetweenCells()) return;
      QString source = name == "img" ? " src=\"" + picture(attributes["src"]) + '"' : QString();
      write(name, source + written(attributes) + " /");
      if (name == "br") run_ = 0;
    } else if (known.contains(formOf(name))) {
      // Of an unknown element the tags are dropped, but the text inside is still written.
      openElement(formOf(name), attributes);
    }
  }

  /// Newer blocks look like the plainest one.
  static QString formOf(const QString& name) {
    static const Names blocks = namesIn("article aside figure footer header main nav section");
    return blocks.contains(name) ? "div" : name;
  }

  void openElement(const QString& name, const Attributes& attributes) {
    QString spans;
    if (name == "tr" || name == "td" || name == "th") {
      // Outside of a table, or in one that was flattened, rows and cells lose their tags and leave
      // their text.
      if (tables_ == 0 || flattened_ > 0) return;
      spans = name == "tr" ? beginRow() : beginCell(attributes);
    } else {
      if (isBetweenCells()) return;
      closeWhatEndsBy(name);
      bool tooDeep = stack_.size() >= TamePage::MaxDepth;
      if (name == "table" && (tooDeep || tables_ == TamePage::MaxTableDepth || flattened_ > 0)) {
        // Counted rather than just dropped, so that its end tag is taken off this count and
        // doesn't close a table around it.
        ++flattened_;
        return;
      }
      if (tooDeep) return;
    }
    // Comes before the push and the count, so `write` sees just the ancestors, and a table's own
    // tag weighs what its surroundings do.
    write(name, spans + written(attributes));
    stack_.push_back({name});
    tables_ += name == "table";
  }

  /// The ends that HTML lets one leave out.
  void closeWhatEndsBy(const QString& name) {
    static const Names blocks =
        namesIn("blockquote center dd div dl dt h1 h2 h3 h4 h5 h6 li ol p pre table ul");
    auto isItem = [](const QString& name) { return name == "li" || name == "dd" || name == "dt"; };
    auto top = [&] { return stack_.empty() ? QString() : stack_.back().name; };
    // Comes before the check for items: in an `li` that holds an open `p`, a new `li` first ends
    // the `p`, which brings the old `li` to the top to be ended next.
    if (blocks.contains(name) && top() == "p") closeDownTo(stack_.size() - 1);
    if (isItem(name) && isItem(top())) closeDownTo(stack_.size() - 1);
  }

  // Directly in a table or row there is room for rows and cells alone, so callers drop text and
  // other elements there.
  bool isBetweenCells() const {
    return !stack_.empty() && (stack_.back().name == "table" || stack_.back().name == "tr");
  }
  // Needs an open table, or the index would run below 0. `openElement` checks `tables_` before it
  // calls the two methods that use this.
  size_t table() const {
    size_t at = stack_.size() - 1;
    while (stack_[at].name != "table") --at;
    return at;
  }

  QString beginRow() {
    closeDownTo(table() + 1);
    Open& grid = stack_.back();
    ++grid.rows;
    std::erase_if(grid.reaching, [](int& rows) { return --rows == 0; });
    grid.inRow = static_cast<int>(grid.reaching.size());
    // Charges the new row for the columns known so far; `beginCell` adds those that appear later.
    weigh(grid.columns * ElementWeight);
    return {};
  }

  /// A table costs by its rows times its columns, however few of its cells are written.
  QString beginCell(const Attributes& attributes) {
    constexpr int MaxSpan = 30;
    size_t at = table();
    // A cell directly in the table gets the row that the markup left out.
    if (stack_.size() == at + 1) openElement("tr", {});
    closeDownTo(at + 2);
    // Taken after a row may have been pushed, since that can move the stack's elements.
    Open& grid = stack_[at];
    // A missing or unreadable span gives 0 and becomes 1; 100 becomes 30.
    int across = std::clamp(attributes["colspan"].toInt(), 1, MaxSpan);
    int down = std::clamp(attributes["rowspan"].toInt(), 1, MaxSpan);
    grid.reaching.insert(grid.reaching.end(), across, down);
    grid.inRow += across;
    // New columns are charged for the rows so far, and a rowspan for the rows below. If a cell
    // takes the fourth row from 3 places to 5 and has a rowspan of 3, that is 2 * 4 + 2 * 2 = 12
    // places, or 240 before the table factor.
    weigh((std::max(grid.inRow - grid.columns, 0) * grid.rows + across * (down - 1)) *
          ElementWeight);
    grid.columns = std::max(grid.columns, grid.inRow);
    return QStringLiteral(" colspan=\"%1\" rowspan=\"%2\"").arg(across).arg(down);
  }

  void close(const QString& written) {
    QString name = formOf(written);
    if (name == "table" && flattened_ > 0) return void(--flattened_);
    if (flattened_ > 0 && (name == "tr" || name == "td" || name == "th")) return;
    for (size_t at = stack_.size(); at-- > 0;) {
      // What was opened inside and not ended is closed along with it.
      if (stack_[at].name == name) return closeDownTo(at);
      // An end tag in a cell doesn't reach past the nearest table, so a stray one for a `div`
      // can't tear open the table around it.
      if (stack_[at].name == "table") return;
    }
  }

  void closeDownTo(size_t size) {
    for (; stack_.size() > size; stack_.pop_back()) {
      out_ += "</" + stack_.back().name + '>';
      tables_ -= stack_.back().name == "table";
    }
  }

  void write(const QString& name, const QString& attributes) {
    out_ += '<' + name + attributes + '>';
    weigh(ElementWeight);
    // With 4 elements open, depth is 6, and the element adds 1, 6 and 18 to the three counts: more
    // steps in a selector mean more combinations of ancestors to try.
    double depth = stack_.size() + 2;
    tries_[0] += 1;
    tries_[1] += depth;
    tries_[2] += depth * depth / 2;
  }

  /// The layout goes through a word anew for each line that it takes, so a long one gets places at
  /// which it may break. Japanese has them everywhere.
  void writeText(QStringView text) {
    constexpr int LongestWord = 60, LongestEntity = 10;
    if (isBetweenCells()) return;
    // Starts beyond the limit, so that text without an entity may break from the start.
    int sinceEntity = LongestEntity;
    for (QChar c : text) {
      bool isJapanese = c.unicode() >= 0x4E00 && c.unicode() <= 0x9FFF;
      sinceEntity = c == '&' ? 0 : sinceEntity + 1;
      // Not reset between calls, since a word may go on across tags, as when one of its letters is
      // bold.
      run_ = c == ' ' || c == '\n' || isJapanese ? 0 : run_ + 1;
      // No break goes between the halves of a surrogate pair or into the ten letters after an
      // ampersand, which may be an entity. Punctuation holds it off too, until the run passes 120.
      bool mayBreak = !c.isLowSurrogate() && (c == '&' || sinceEntity > LongestEntity) &&
                      (!c.isPunct() || c == '&' || run_ > 2 * LongestWord);
      if (run_ > LongestWord && mayBreak) {
        out_ += QChar(0x200B);
        run_ = 0;
      }
      // The document has signs of its own for frames and pictures.
      if (!c.isNonCharacter() && c != QChar::ObjectReplacementCharacter) out_ += c;
      // An entity may stand for a line break, so an ampersand is weighed like one.
      bool endsLine = c == '\n' || c == '\r' || c == '&' || c.category() == QChar::Separator_Line ||
                      c.category() == QChar::Separator_Paragraph;
      weigh(endsLine ? LineWeight : 1);
      // The text may stay incomplete, because `tame` gives up on the page anyway.
      if (weight_ > MaxWeight) return;
    }
  }

  QString written(const Attributes& attributes) {
    static const Names texts = namesIn("href name id class");
    constexpr int LongestLink = 2000, LongestName = 100, LongestStyle = 2000;
    QString all;
    for (auto at = attributes.begin(); at != attributes.end(); ++at) {
      const QString& name = at.key();
      QString value = at.value();
      if (name == "style") {
        value = tameDeclarations(value.left(LongestStyle)).join(';');
        weight_ += std::min<double>(at->size(), LongestStyle) / 2;
      } else if (name == "background") {
        value = picture(value);
      } else if (texts.contains(name)) {
        // Dropped rather than cut, since a shortened link would lead elsewhere.
        if (value.size() > (name == "href" ? LongestLink : LongestName)) continue;
        // The ampersand stays as it is, because the value comes from markup and may hold entities
        // already.
        value.replace('"', "&quot;").replace('<', "&lt;").replace('>', "&gt;");
        weight_ += value.size() / 10.0;
      } else if (!isTame(name, value)) {
        continue;
      }
      all += ' ' + name + "=\"" + value + '"';
    }
    return all;
  }

  static QString linkOf(const QString& written) { return written.trimmed().replace("&amp;", "&"); }

  QString picture(const QString& written) {
    QString link = linkOf(written);
    qsizetype number = page_.pictures.indexOf(link);
    // The same link keeps its first number. Once the list is full, a new link gets a number that
    // has no entry in it.
    if (number < 0) {
      number = page_.pictures.size();
      if (number < TamePage::MaxPictures) page_.pictures << link;
    }
    return "picture:" + QString::number(number);
  }

  QStringList tameDeclarations(const QString& text) {
    static const QRegularExpression link(R"(url\(\s*['"]?([^'")]*))");
    QStringList kept;
    for (const QString& part : text.split(';', Qt::SkipEmptyParts)) {
      QString name = part.section(':', 0, 0).trimmed().toLower();
      // Takes the rest after the first colon, since a link may contain more of them.
      QString value = part.section(':', 1).simplified();
      if (isTame(name, value)) {
        kept << name + ':' + value;
      } else if (auto found = link.match(value);
                 found.hasMatch() && name.startsWith("background")) {
        // Just the picture is kept: "background: #fff url(a.png) repeat" becomes
        // "background-image:url(picture:0)" if it is the first one.
        kept << "background-image:url(" + picture(found.captured(1)) + ')';
      }
    }
    return kept;
  }

  void addSheet(const QString& text) {
    // The sheet can't outgrow the limit, so the count doesn't fall below 0, for which `left` would
    // give the whole text.
    sheet_ += text.left(TamePage::MaxSheetBytes - sheet_.size());
  }

  /// The plain rules of all sheets, for as long as trying them against all elements is quick.
  QString tameRules() {
    static const QRegularExpression remark(R"(/\*.*?(\*/|$))",
                                           QRegularExpression::DotMatchesEverythingOption);
    static const QRegularExpression plain(R"(^[-\w.#:*]+(( > |>| )[-\w.#:*]+){0,2}$)");
    constexpr int LongestSelector = 100, MaxRules = 2000;
    QString all;
    double matches = 0;
    int depth = 0, rules = 0;  // what stands inside of @media and the like is left out
    for (const QString& rule : sheet_.remove(remark).split('}')) {
      qsizetype opened = rule.count('{');
      bool isPlain = depth == 0 && opened == 1;
      // Updated before the piece may be skipped. "@media x{p{..}b{..}}" splits into pieces with 2,
      // 1 and 0 opening braces: depth goes to 1, stays there for `b`, and returns to 0. A surplus
      // closing brace leaves it at 0.
      depth = std::max(0, depth + static_cast<int>(opened) - 1);
      if (!isPlain) continue;
      QStringList declarations = tameDeclarations(rule.section('{', 1));
      if (declarations.isEmpty()) continue;
      // What stands before the last semicolon is a statement without a block, such as an import,
      // and not part of the selector.
      for (QString selector : rule.section('{', 0, 0).section(';', -1).split(',')) {
        selector = selector.simplified();
        if (selector.size() > LongestSelector || !selector.contains(plain)) continue;
        // The pattern above allows at most two combinators, so this is a valid index into
        // `tries_`: "div > p" gives 1.
        qsizetype steps = QString(selector).replace('>', ' ').simplified().count(' ');
        // With `tries_` at 100, 500 and 1500, "div p" with two declarations costs 501 * 1 + 110 *
        // 2 = 721.
        matches += (tries_[steps] + 1) * (1 + selector.size() / 20) +
                   (tries_[0] + 10) * declarations.size();
        // Beyond the limits the remaining rules are left out, but the page is kept, unlike when
        // the weight is too high.
        if (matches > MaxMatches || ++rules > MaxRules) return all;
        all += selector + '{' + declarations.join(';') + '}';
      }
    }
    return all;
  }

  // Both are references and must outlive the `Tamer`; `fromHtml` uses it up within one expression.
  const QString& in_;
  const TamePage::Sheets& sheets_;
  qsizetype at_ = 0;

  TamePage page_;
  QString out_, title_, body_, sheet_;
  std::vector<Open> stack_;
  int tables_ = 0;     // that are open
  int flattened_ = 0;  // open ones that were too deep to be written
  int run_ = 0;        // letters since the last place at which a line may break
  int linked_ = 0, shown_ = 0;
  double weight_ = 0;
  double tries_[3] = {};  // that a selector of one, two or three steps takes for all elements
};

}  // namespace

std::optional<TamePage> TamePage::fromHtml(const QString& html, const Sheets& sheets) {
  return Tamer(html, sheets).tame();
}

std::optional<TamePage> TamePage::fromPlainText(const QString& text) {
  // Escaped text holds no tags, so nothing asks the empty function for a sheet. The open `div` is
  // closed at the end by `tame`.
  return fromHtml("<div style='white-space:pre-wrap'>" + text.toHtmlEscaped(), nullptr);
}
