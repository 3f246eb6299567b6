#include "gamelogic/winningdeals/ZORWinDealParser.h"

#include "engine/core/Format.h"
#include "engine/core/Text.h"
#include "engine/core/Xml.h"
#include "foundation/ZORLogger.h"

namespace ZOR {
namespace {

constexpr std::string_view GAME_ID_KEY = "id";
constexpr std::string_view DECK_KEY = "deck";
constexpr std::string_view LAYOUT_KEY = "layout";
constexpr std::string_view SOLUTION_KEY = "solution";
constexpr std::string_view BEST_SCORES_KEY = "scores";
constexpr std::string_view BEST_MOVES_KEY = "bestmoves";
constexpr std::string_view BEST_FIRST_PLAYS_KEY = "firstplayscores";

// The longest answer that is accepted from the server, in bytes. Three full leaderboards with long Cyrillic names take
// about 70,000 bytes.
constexpr size_t kLongestAnswer = 1 << 17;

std::string TextOf(const engine::Xml& element) {
  return std::string(engine::Trim(element.text()));
}

int32_t NumberIn(std::string_view text) {
  int32_t number = 0;
  engine::ParseWhole(text, number);
  return number;
}

int32_t FigureIn(const engine::Xml& entry) {
  const std::string text = entry ? TextOf(entry) : std::string();
  int32_t number = 0;
  if (!engine::ParseWhole(text, number)) {
    ZORLogger::LogErrorFormat("A leaderboard of the server has \"{0}\" in place of a number", text);
  }
  return number;
}

// Visits each element before its children. The visitor returns false to skip the children.
template <class Visitor>
void Walk(const engine::Xml& root, Visitor goesInside) {
  std::vector<engine::Xml> next{root};
  while (!next.empty()) {
    const engine::Xml element = next.back();
    next.pop_back();
    if (!goesInside(element)) continue;
    const std::vector<engine::Xml> children = element.Children();
    next.insert(next.end(), children.rbegin(), children.rend());
  }
}

engine::Xml Find(const engine::Xml& root, std::initializer_list<std::string_view> names) {
  engine::Xml found;
  Walk(root, [&](const engine::Xml& element) {
    if (!found && std::find(names.begin(), names.end(), element.name()) != names.end()) found = element;
    return !found;
  });
  return found;
}

// Each entry is a list of name, score, moves and time.
void ReadListedEntries(const engine::Xml& array, ZORWinDealLeaderboard& leaderboard) {
  for (const engine::Xml& entry : array.Children("array")) {
    std::vector<engine::Xml> values = entry.Children();
    values.resize(4);
    leaderboard.AddEntry(
        {values[0] ? TextOf(values[0]) : std::string(), FigureIn(values[1]), FigureIn(values[3]), FigureIn(values[2])});
  }
}

void ReadPropertyList(const engine::Xml& list, ZORWinDealParserResult& result) {
  std::string key;
  Walk(list, [&](const engine::Xml& element) {
    const std::string_view name = element.name();
    if (name == "key") {
      key = TextOf(element);
    } else if (name == "integer" || name == "decimal" || name == "string") {
      result.UpdateWithKeyValue(key, TextOf(element));
    } else if (name == "array") {
      if (ZORWinDealLeaderboard* leaderboard = result.GetLeaderboardForKey(key))
        ReadListedEntries(element, *leaderboard);
    } else {
      return true;
    }
    return false;
  });
}

void ReadDeal(const engine::Xml& deal, ZORWinDealParserResult& result) {
  for (const engine::Xml& element : deal.Children()) {
    ZORWinDealLeaderboard* leaderboard = result.GetLeaderboardForKey(element.name());
    if (!leaderboard) {
      result.UpdateWithKeyValue(element.name(), TextOf(element));
      continue;
    }
    for (const engine::Xml& entry : element.Children("i")) {
      const auto figure = [&entry](std::string_view name) {
        const engine::Xml child = entry.Child(name);
        return child ? FigureIn(child) : 0;
      };
      const engine::Xml alias = entry.Child("alias");
      leaderboard->AddEntry({alias ? TextOf(alias) : std::string(), figure("score"), figure("time"), figure("moves")});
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
