/*
 * Gives a player goods of a kind named by an enum from any of several tables. GoodsWord.of reduces
 * the enum to a common word, and the switch either calls the player's own method for it or adds to
 * a counter on a copy of the user, which is stored at the end. param matters for scrolls, pieces
 * and essences, where it is the id.
 */
using client.data;
using server.game;
using server.modules.monsters;

namespace server.modules;

/// <summary>
/// What players are given for all sorts of things. Each table has a list of its own for it, but the same goods have the same
/// name in all of them, after the letters of the list.
/// </summary>
static class Goods
{
    public static void give(Player player, Enum kind, int param, int count)
    {
        string word = GoodsWord.of(kind);
        // A copy of the user as he is now. Cases that call a method of the player return at once,
        // for storing this older copy afterwards could undo what that method changed on the user.
        var user = player.user.ToBuilder();
        switch (word)
        {
            case "NONE": return;
            case "GOLD": player.gain(gold: count); return;
            case "DIAMOND": player.gain(diamond: count); return;
            case "ENERGY": player.gainEnergy(count); return;
            case "SCROLL": player.obtainScrolls(param, count); return;
            case "SCROLL_PIECE": player.obtainPieces(param, count); return;
            case "ESSENCE": player.gainEssence(param, count); return;
            case "RAINBOWMON2" or "RAINBOWMON3" or "RAINBOWMON4" or "RAINBOWMON2_LEVEL1" or "RAINBOWMON3_LEVEL1":
                // The word itself holds the star, and param is not used; each monster is made on
                // its own with its own id.
                for (int i = 0; i < count; i++) player.obtain(MonsterRecords.body(DBC.monsterConstants.rainbowmonId), GoodsWord.starOf(word));
                return;
            case "EVOLVEMON2" or "EVOLVEMON3" or "EVOLVEMON4" or "EVOLVEMON5": player.gainCards(GoodsWord.starOf(word), count); return;
            case "BATTERY": user.Battery += count; break;
            case "INVITATION": user.Invitation += count; break;
            case "GLORY": user.Glory += count; break;
            case "LUCKYCHARM" or "LUCKCHARM": user.Luckycharm += count; break;
            case "DEVILMON": user.DevilmonCount += count; break;
            case "DEVILMON4" or "DEVILMON_4": user.Devilmon4Count += count; break;
            case "DOUBLE_EXP" or "DOUBLE_EXP_CARD": user.DoubleExpCard += count; break;
            case "FREE_UNEQUIP_CARD": user.FreeUnequipCard += count; break;
            case "RENAME_CARD": user.RenameCard += count; break;
            case "GUILD_SPEAKER": user.GuildSpeaker += count; break;
            // Thrown before the copy is stored, so an unknown kind changes nothing.
            default: throw new NotSupportedException($"Nobody can be given {kind} on this server.");
        }
        // Reached just by the cases that break, each of which has changed one counter.
        player.user = user.Build();
    }
}
