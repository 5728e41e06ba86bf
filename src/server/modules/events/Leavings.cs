using pb_common;
using pb_loopevent;
using server.game;
using server.modules.gear;
using server.modules.quests;

namespace server.modules.events;

/// <summary>What was made at the fair and not taken home. It waits for as long as the next event runs, and then comes by itself.</summary>
static class Leavings
{
    public static bool isLeft(ExpiredEventInfo ended) =>
        ended.RuneCustom is { Getted: false, ExtraAttrCount: > 0 } || ended.RunePowerup is { Getted: false, HasRune: true }
            || ended.MonsterCustom is { GettedId: 0, MonsterCount: > 0 };

    public static void bringHome(Player player, ExpiredEventInfo ended)
    {
        if (!isLeft(ended)) return;
        // Of several monsters the last one had been waiting at the door. It brings a letter, so that he knows where it comes from.
        if (ended.MonsterCustom.MonsterCount > 0)
        {
            var last = ended.MonsterCustom.MonsterList[^1].Monster;
            MailModule.send(player, last, starOf(last), level: 1, count: 1, Prizes.forgottenText);
        }
        else
        {
            var rune = player.obtain(ended.RuneCustom.ExtraAttrCount > 0 ? RuneOrder.made(ended.RuneCustom) : ended.RunePowerup.Rune);
            player.tell(LootModule.pack(player, Loot.CreateBuilder().AddRuneId(rune.Id).Build()));
        }
    }

    public static void take(Player player, MonsterBase body) => player.house(body, starOf(body));

    static int starOf(MonsterBase body) => DBC.monsters[body.Template].defaultStar;
}
