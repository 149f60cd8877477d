/*
 * Assembles the mailbox's layout strings by putting sizes into XML templates and joining the
 * results into one set of pages. QString::arg fills the lowest-numbered marker left, at every
 * place where it occurs, so the order of the arg calls must follow the marker numbers, not the
 * order in the text. In DETAIL, for example, %1 is imgSize and serves both the profile picture and
 * the item image, while %3 is msize, 24. Adding a marker in the middle means renumbering those
 * after it and inserting its arg at the same position.
 */
#include "scenes/message/UIXml.h"

// The id "list1" is what OpenedMessageUI looks up to get its list. The markers resolve to a gap of
// 12, imgSize, then font sizes 28 for date and name and 24 for the title.
const QString UIXml::LIST = QString(R"(
  <list id="list1" gapV="%1" gapH="12" background="#FFFFFF,#FFFFFF,#FFFAEE" colour="#EBD5B0"
        seeThrough="true">
    <frame>
      <imageLoader id="profile_img" scale="false">%2</imageLoader>
      <label id="date_and_name" x="104" y="8" width="560" alignH="fill" autosize="true">
        <font color="#003399" size="%3"/></label>
      <label id="title" x="104" y="52" width="560" alignH="fill" autosize="true">
        <font color="#524027" size="%4"/></label>
      <image id="stamp_num" x="672" scale="false">68,%2</image>
      <image id="item_image" x="742">%2</image>
    </frame>
  </list>)")
                                .arg(gap)
                                .arg(imgSize)
                                .arg(lsize)
                                .arg(msize);

// The numbering matches LIST only up to %2: here %3 is msize, 24, and %4 is msize2, 22. The last
// two markers give the width and height of the stamp preview.
const QString UIXml::STAMP_LIST = QString(R"(
  <list id="stamp_message_list" gapV="%1" gapH="12" background="#FFFFFF,#FFFFFF,#FFFAEE"
        colour="#EBD5B0" seeThrough="true">
    <frame>
      <imageLoader id="profile_img" y="6" scale="false">%2</imageLoader>
      <label id="date_and_name" x="108" y="16" width="436" alignH="fill" autosize="true">
        <font color="#003399" size="%3"/></label>
      <label id="title" x="108" y="58" width="620" alignH="fill"><font color="#524027" size="%4"/></label>
      <image id="stamp_preview" x="550" scale="false">%5,%6</image>
    </frame>
  </list>)")
                                      .arg(gap)
                                      .arg(imgSize)
                                      .arg(msize)
                                      .arg(msize2)
                                      .arg(stampPreviewAreaWidth)
                                      .arg(stampPreviewAreaHeight);

// Where body, footer and stamps stand depends on the message: `DetailPageHelper` places them.
const QString UIXml::DETAIL = QString(R"(
  <vertical id="detail" border="false">
    <scrollVertical id="scroll" mask="true">
      <frame id="header">
        <imageLoader id="profile_img" x="8" y="10" scale="false">%1</imageLoader>
        <label id="label_name" x="114" y="10" width="400" alignH="fill" autosize="true">
          <font color="#003399" size="%3"/></label>
        <label id="label_date" x="514" y="10" width="200" alignH="fill" right="true">
          <font color="#B07A3C" size="%3"/></label>
        <label id="to_or_from" x="114" y="44" width="600" alignH="fill">
          <font color="#B07A3C" size="%5"/></label>
        <label id="title" x="114" y="70" width="600" alignH="fill"><font color="#524027" size="%4"/></label>
        <image id="item_image" x="738" y="10">%1</image>
      </frame>
      <label id="content_multiline" width="814" alignH="fill"><font color="#524027" size="%2"/></label>
      <frame id="footer">
        <label id="info" x="8" width="480" alignH="fill" right="true"><font color="#E0502C" size="%3"/></label>
        <image id="reply_button" x="506" scale="false">320,1</image>
      </frame>
      <vertical id="stamp_container">
        <list id="stamp_list" gapV="4" height="1" colour="#EBD5B0" clickable="false">
          <frame>
            <imageLoader id="mini_icon" y="12" scale="false">%6</imageLoader>
            <image id="stamp_image" x="90" scale="false">%7,%8</image>
            <label id="label_new" x="304" y="120"><font color="#FF0000" size="%5"/></label>
            <label id="stamp_info" x="304" y="142" width="480" alignH="fill">
              <font color="#524027" size="%5"/></label>
          </frame>
        </list>
      </vertical>
    </scrollVertical>
  </vertical>)")
                                  .arg(imgSize)
                                  .arg(lsize)
                                  .arg(msize)
                                  .arg(ssize)
                                  .arg(xssize)
                                  .arg(miniIconSize)
                                  .arg(stampWidth)
                                  .arg(stampHeight);

// Must stay below the other three: constants in one source file are initialised in the order of
// their definitions, so PAGES would otherwise join strings not yet built. For the same reason,
// static initialisers in other source files can't rely on it. The order of joining has to match
// LIST_PAGE 0, STAMP_LIST_PAGE 1 and DETAIL_PAGE 2, the last of which OpenedMessageUI's way back
// depends on not being mixed up with the first.
const QString UIXml::PAGES = R"(<pages id="pages">)" + LIST + STAMP_LIST + DETAIL + "</pages>";
