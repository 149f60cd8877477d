/*
 * Maps each word that may begin a script line to the number of arguments it takes and a function
 * that makes its command. The table is filled through keywordOf, which reads count and types from
 * the command class's Arguments tuple, so a change to that tuple changes the script syntax too. To
 * make a command, create runs argumentAt for each place in the tuple and passes the converted
 * values to the constructor. A wrong number of arguments isn't refused here; that is left to
 * whoever holds the Keyword and its two limits.
 */
#include "script/Keywords.h"

#include <cmath>

#include "script/commands/ActionCommands.h"
#include "script/commands/CharaCommands.h"
#include "script/commands/ClipCommands.h"
#include "script/commands/EatCommands.h"
#include "script/commands/FlowCommands.h"
#include "script/commands/GuestCommands.h"
#include "script/commands/MoveCommands.h"
#include "script/commands/PictureCommands.h"
#include "script/commands/StageCommands.h"
#include "script/commands/StepCommands.h"
#include "script/commands/TalkCommands.h"
#include "script/commands/ValueCommands.h"
#include "script/commands/WindowCommands.h"

namespace {

using Tokens = std::span<const ScriptToken>;

/// An argument that was left out is 0, false or empty.
template <class T>
T argumentAt(Tokens tokens, size_t index, bool& lacksNumber) {
  // A place past the end leaves lacksNumber alone, so a missing number is told apart from a wrong
  // one. With two tokens, index 2 gives T().
  if (index >= tokens.size()) return T();
  const ScriptToken& token = tokens[index];
  // This has to come before the arithmetic case: std::is_arithmetic_v<bool> is true, so a flag
  // would otherwise be read as a number.
  if constexpr (std::is_same_v<T, bool>) {
    return token.toFlag();
  } else if constexpr (std::is_arithmetic_v<T>) {
    // Keeps the result of the last return below in range: 5e9 becomes 1e9, and minus infinity
    // becomes -1e9.
    constexpr double Most = 1e9;  // of seconds, units or times
    double number = token.toNumber();
    // Set but never cleared, so one bad number among several is enough to tell. The caller must
    // pass in false. The command is made all the same.
    if (std::isnan(number)) lacksNumber = true;
    // For an int, the double above serves only to notice NaN. The value comes from toInt(), and
    // Most isn't applied to it here.
    if constexpr (std::is_same_v<T, int>) return token.toInt();
    // NaN must be replaced before the clamp. Its comparisons are all false, so std::clamp would
    // hand it through unchanged.
    return static_cast<T>(std::isnan(number) ? 0 : std::clamp(number, -Most, Most));
  } else {
    // T must convert implicitly from what toText() gives, as Label does from a QString.
    return token.toText();
  }
}

// A smaller number for required makes only the last arguments optional, because tokens are matched
// by position. With 5 for fade_out, a line of five is enough, and what follows in the tuple
// becomes T().
template <class T>
Keyword keywordOf(size_t required = std::tuple_size_v<typename T::Arguments>) {
  using Arguments = typename T::Arguments;
  constexpr size_t Count = std::tuple_size_v<Arguments>;
  // This lambda must capture nothing, since only then does it convert to the plain function
  // pointer in Keyword. T and Count are known at compile time; the rest comes in as parameters.
  auto create = [](Tokens tokens, bool& lacksNumber) {
    // The index sequence spreads Count into places: for a Count of 3, At is 0, 1, 2, and
    // argumentAt is called for each with the type at that place. The return type is spelled out
    // because create must give a Ref<Command>, not a Ref<T>.
    return [&]<size_t... At>(std::index_sequence<At...>) -> Ref<Command> {
      // C++ leaves the order of these calls open. That does no harm, as each reads its own token
      // and can only turn lacksNumber to true.
      return make<T>(argumentAt<std::tuple_element_t<At, Arguments>>(tokens, At, lacksNumber)...);
    }(std::make_index_sequence<Count>());
  };
  // Count is also the upper limit. Tokens beyond it would be passed over by create without notice.
  return {required, Count, create};
}

}  // namespace

// The table is built at the first call and shared afterwards. Look words up with find() or
// contains(): for an unknown word, value() gives a Keyword with zero counts and a null create.
const QHash<QStringView, Keyword>& Keyword::all() {
  // The keys are views that own no text. That works because string literals last as long as the
  // program; a view of a temporary QString would dangle. Words must match exactly, case included,
  // and of two equal keys the later entry would win. A number in the brackets marks optional
  // arguments at the end: alert needs one.
  static const QHash<QStringView, Keyword> DEFINES{
      // Calls.
      {u"load", keywordOf<UpdateValuesCommand>()},
      {u"wait_loadscript", keywordOf<WaitFutureCommand>(0)},
      // Movement.
      {u"walk_yoko", keywordOf<WalkYokoCommand>()},
      {u"walk_tate", keywordOf<WalkTateCommand>()},
      {u"wait_move", keywordOf<WaitMoveCommand>()},
      {u"action", keywordOf<ActionCommand>()},
      {u"wait_action", keywordOf<WaitActionCommand>()},
      {u"set_x", keywordOf<SetXCommand>()},
      {u"set_y", keywordOf<SetYCommand>()},
      {u"anime_stop", keywordOf<AnimeStopCommand>()},
      {u"move_time", keywordOf<MoveTimeCommand>()},
      {u"move_point", keywordOf<MovePointCommand>()},
      {u"add_x", keywordOf<AddXCommand>()},
      {u"add_y", keywordOf<AddYCommand>()},
      {u"set_target", keywordOf<SetTargetCommand>()},
      {u"set_scale", keywordOf<SetScaleCommand>()},
      {u"offset_chara_name", keywordOf<OffsetCharaNameCommand>()},
      {u"refresh_chara_order", keywordOf<RefreshCharaOrderCommand>()},
      {u"set_party_pomul_pos", keywordOf<SetPomulPartyPosCommand>()},
      {u"change_walk_speed", keywordOf<ChangeWalkSpeedCommand>()},
      {u"set_right_side", keywordOf<SetRightSideCommand>()},
      {u"walk_right_side", keywordOf<WalkRightSideCommand>()},
      {u"walk_left_side", keywordOf<WalkLeftSideCommand>()},
      {u"run_yoko", keywordOf<RunYokoCommand>()},
      {u"run_tate", keywordOf<RunTateCommand>()},
      {u"no_auto_scale", keywordOf<NoAutoScaleCommand>()},
      // Characters.
      {u"add_chara", keywordOf<AddCharaCommand>()},
      {u"remove_chara", keywordOf<RemoveCharaCommand>()},
      {u"add_guest_chara", keywordOf<AddGuestCharaCommand>()},
      {u"show_guest_result", keywordOf<ShowCurrentGuestCommand>()},
      {u"reflect_vt2018", keywordOf<ReflectValentineCommand>()},
      {u"add_current_guest", keywordOf<AddCurrentGuestCommand>()},
      {u"if_find_valentine", keywordOf<IfFindValentineCommand>()},
      {u"add_friend_chara", keywordOf<AddFriendCharaCommand>()},
      {u"add_chara_at", keywordOf<AddCharaAtCommand>()},
      {u"add_chara_right_side", keywordOf<AddCharaRightSideCommand>()},
      {u"add_chara_left_side", keywordOf<AddCharaLeftSideCommand>()},
      // Words.
      {u"talk", keywordOf<TalkCommand>()},
      {u"talk_unclose", keywordOf<TalkUncloseCommand>()},
      {u"speak", keywordOf<SpeakCommand>()},
      {u"speak_unclose", keywordOf<SpeakUncloseCommand>()},
      {u"adjust_fukidashi", keywordOf<AdjustFukidashiCommand>()},
      {u"view_emotion", keywordOf<ViewEmotionCommand>()},
      {u"del_emotion", keywordOf<DelEmotionCommand>()},
      {u"mini_message", keywordOf<MiniMessageCommand>()},
      {u"select", keywordOf<SelectCommand>()},
      {u"alert", keywordOf<AlertCommand>(1)},
      {u"show_change_values", keywordOf<ShowChangeValuesCommand>()},
      {u"show_item_window", keywordOf<ShowItemWindowCommand>(2)},
      {u"info_page", keywordOf<InfoPageCommand>()},
      {u"auto_talk", keywordOf<AutoTalkCommand>()},
      {u"tap_wait", keywordOf<TapWaitCommand>()},
      // Pictures.
      {u"show_sprite", keywordOf<ShowSpriteCommand>()},
      {u"remove_sprite", keywordOf<RemoveSpriteCommand>()},
      {u"show_sprite_in_room", keywordOf<ShowSpriteInRoomContainerCommand>()},
      {u"remove_sprite_in_room", keywordOf<RemoveSpriteInRoomContainerCommand>()},
      {u"show_sprite_top", keywordOf<ShowSpriteTopCommand>()},
      {u"show_loader_in_room", keywordOf<ShowLoaderInRoomContainerCommand>()},
      {u"hide_loader", keywordOf<HideLoaderCommand>()},
      {u"show_loader", keywordOf<ShowLoaderCommand>()},
      {u"show_pomul_special_eat", keywordOf<ShowPomulSpecialEatCommand>()},
      {u"hide_pomul_special_eat", keywordOf<HidePomulSpecialEatCommand>()},
      {u"eat_special", keywordOf<EatSpecialCommand>()},
      {u"show_loader_left", keywordOf<ShowLoaderAlignLeft>()},
      {u"show_loader_right", keywordOf<ShowLoaderAlignRight>()},
      {u"show_loader_in_room_left", keywordOf<ShowLoaderInRoomContainerAlignLeftCommand>()},
      {u"show_loader_in_room_right", keywordOf<ShowLoaderInRoomContainerAlignRightCommand>()},
      {u"hide_foreground_deco_item", keywordOf<HideForegroundDecoItemCommand>()},
      {u"show_foreground_deco_item", keywordOf<ShowForegroundDecoItemCommand>()},
      // Values.
      {u"add_exp", keywordOf<AddExpCommand>()},
      {u"add_hungry", keywordOf<AddHungryCommand>()},
      {u"add_fatigue", keywordOf<AddFatigueCommand>()},
      {u"add_clean", keywordOf<AddCleanCommand>()},
      {u"add_item", keywordOf<AddItemCommand>()},
      {u"flag_on", keywordOf<FlagOnCommand>()},
      {u"set_personality", keywordOf<SetPersonalityCommand>()},
      {u"set_personality_change", keywordOf<SetPersonalityChangePointCommand>()},
      {u"set_pomul_status", keywordOf<SetPomulStatusCommand>()},
      {u"get_tolmi", keywordOf<GetTolmiCommand>()},
      {u"cflag_on", keywordOf<ClientFlagOnCommand>()},
      {u"add_mile", keywordOf<AddMileCommand>()},
      {u"complete_first_visit", keywordOf<CompleteFirstVistTalkCommand>()},
      {u"complete_room_invite", keywordOf<CompleteRoomInviteTalkCommand>()},
      {u"complete_wish_start", keywordOf<CompleteWishStartCommand>()},
      {u"guest_present", keywordOf<GuestPresentCommand>()},
      {u"complete_leveup_talk", keywordOf<CompleteLevelupTalkCommand>()},
      // The way through a script, light and sound.
      {u"wait_time", keywordOf<WaitTimeCommand>()},
      {u"goto", keywordOf<GotoCommand>()},
      {u"end", keywordOf<EndCommand>()},
      {u"if_rand", keywordOf<IfRandCommand>()},
      {u"fade_out", keywordOf<FadeOutCommand>(5)},
      {u"fade_in", keywordOf<FadeInCommand>()},
      {u"se_play", keywordOf<SePlayCommand>()},
      {u"if_equip", keywordOf<IfEquipCommand>()},
      {u"goto_repeat", keywordOf<GotoRepeatCommand>()},
      {u"bgm_play", keywordOf<BgmPlayCommand>()},
      {u"external_bgm_play", keywordOf<ExternalBgmPlayCommand>()},
      {u"bgm_room", keywordOf<RoomBgmPlayCommand>()},
      {u"if_guest", keywordOf<IfGuest>()},
      {u"if_version", keywordOf<IfVersionCommand>()},
      {u"if_onsen_not_nude", keywordOf<IfOnsenNotNude>()},
      {u"if_owner", keywordOf<IfOwnerCommand>()},
      {u"general", keywordOf<GeneralCommand>()},
      {u"exec_process", keywordOf<ExecuteProcessCommand>()},
  };
  return DEFINES;
}
