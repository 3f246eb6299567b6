#include "gamelogic/winningdeals/ZORWinDealParser.h"

#include "engine/core/Format.h"
#include "engine/core/Text.h"
#include "engine/core/Xml.h"

namespace ZOR {
namespace {

constexpr std::string_view GAME_ID_KEY = "id";
constexpr std::string_view DECK_KEY = "deck";
constexpr std::string_view LAYOUT_KEY = "layout";
constexpr std::string_view SOLUTION_KEY = "solution";
constexpr std::string_view BEST_SCORES_KEY = "scores";
constexpr std::string_view BEST_MOVES_KEY = "bestmoves";
constexpr std::string_view BEST_FIRST_PLAYS_KEY = "firstplayscores";

// A deal with three full leaderboards has some ten thousand characters.
constexpr size_t kLongestAnswer = 1 << 16;

std::string TextOf(const engine::Xml& element) {
  return std::string(engine::Trim(element.text()));
}

int32_t NumberIn(std::string_view text) {
  int32_t number = 0;
  engine::ParseWhole(text, number);
  return number;
}

// The first element with one of the names, the outer ones before the inner ones.
engine::Xml Find(const engine::Xml& element, std::initializer_list<std::string_view> names) {
  if (std::find(names.begin(), names.end(), element.name()) != names.end()) return element;
  for (const engine::Xml& child : element.Children()) {
    if (const engine::Xml found = Find(child, names)) return found;
  }
  return {};
}

// An entry is a list of name, score, moves and time.
void ReadListedEntries(const engine::Xml& array, ZORWinDealLeaderboard& leaderboard) {
  for (const engine::Xml& entry : array.Children("array")) {
    std::vector<engine::Xml> values = entry.Children();
    values.resize(4);
    const auto number = [&values](size_t index) { return values[index] ? NumberIn(values[index].text()) : 0; };
    leaderboard.AddEntry({values[0] ? TextOf(values[0]) : std::string(), number(1), number(3), number(2)});
  }
}

void ReadPropertyList(const engine::Xml& list, ZORWinDealParserResult& result) {
  std::string key;
  for (const engine::Xml& element : list.Children()) {
    const std::string_view name = element.name();
    if (name == "key") {
      key = TextOf(element);
    } else if (name == "integer" || name == "decimal" || name == "string") {
      result.UpdateWithKeyValue(key, TextOf(element));
    } else if (name == "array") {
      if (ZORWinDealLeaderboard* leaderboard = result.GetLeaderboardForKey(key))
        ReadListedEntries(element, *leaderboard);
    } else {
      ReadPropertyList(element, result);
    }
  }
}

void ReadDeal(const engine::Xml& deal, ZORWinDealParserResult& result) {
  for (const engine::Xml& element : deal.Children()) {
    ZORWinDealLeaderboard* leaderboard = result.GetLeaderboardForKey(element.name());
    if (!leaderboard) {
      result.UpdateWithKeyValue(element.name(), TextOf(element));
      continue;
    }
    for (const engine::Xml& entry : element.Children("i")) {
      const auto text = [&entry](std::string_view name) {
        const engine::Xml child = entry.Child(name);
        return child ? TextOf(child) : std::string();
      };
      leaderboard->AddEntry({text("alias"), NumberIn(text("score")), NumberIn(text("time")), NumberIn(text("moves"))});
    }
  }
}

}  // namespace

std::shared_ptr<ZORWinDealParserResult> ZORWinDealParser::ParseXml(std::string_view xml) {
  engine::Xml root;
  if (xml.size() > kLongestAnswer || !engine::Xml::Parse(engine::Trim(xml), root)) return nullptr;
  auto result = std::make_shared<ZORWinDealParserResult>();
  if (const engine::Xml found = Find(root, {"plist", "dict", "deal"})) {
    (found.name() == "deal" ? ReadDeal : ReadPropertyList)(found, *result);
  }
  return result->gameId >= 0 && !result->deck.empty() && !result->solution.empty() ? result : nullptr;
}

void ZORWinDealParserResult::UpdateWithKeyValue(std::string_view key, std::string_view value) {
  if (key == GAME_ID_KEY) {
    gameId = NumberIn(value);
  } else if (key == DECK_KEY) {
    deck = value;
  } else if (key == SOLUTION_KEY) {
    solution = value;
  } else if (key == LAYOUT_KEY) {
    layout = NumberIn(value);
  } else {
    extraKeyValues[key] = value;
  }
}

ZORWinDealLeaderboard* ZORWinDealParserResult::GetLeaderboardForKey(std::string_view key) {
  if (key == BEST_SCORES_KEY) return &scoreLeaderboard;
  if (key == BEST_MOVES_KEY) return &movesLeaderboard;
  if (key == BEST_FIRST_PLAYS_KEY) return &firstPlayLeaderboard;
  return nullptr;
}

std::string ZORWinDealParserResult::ToString() const {
  std::string text =
      engine::Format("[ZORWinDealParserResult\n  Id = {0}\n  Deck = {1}\n  Solution = {2}\n", gameId, deck, solution);
  const std::pair<const char*, const ZORWinDealLeaderboard*> boards[] = {
      {"  Best scores\n", &scoreLeaderboard},
      {"  Best moves\n", &movesLeaderboard},
      {"  Best firstplays\n", &firstPlayLeaderboard}};
  for (const auto& [title, board] : boards) {
    text += title;
    for (const ZORWinDealLeaderboardEntry& entry : board->entries()) {
      text += engine::Format("    Name:{0} Score:{1} Time:{2} Moves:{3}\n", entry.name(), entry.score(), entry.time(),
                             entry.moves());
    }
  }
  text += "  Extras =\n";
  for (const auto& [key, value] : extraKeyValues) text += engine::Format("    {0} = {1}\n", key, value);
  return text + "]";
}

}  // namespace ZOR
