using dbc;
using server.game;

namespace server.modules.events;

/// <summary>What goes on in the world, the same for all players. Nothing of it is stored: it follows from the number of the week.</summary>
static class Calendar
{
    /// <summary>Rewards can be taken for some days longer, and on Friday the next event is announced.</summary>
    public const int daysForRewards = 2, announcedOn = 4;

    /// <summary>A week with quests, points and luck of its own. They take turns.</summary>
    public static FlasheventTemplate flash(int week) => DBC.flashevents.Values.ElementAt(week % DBC.flashevents.Count);

    /// <summary>When a week begins, in seconds.</summary>
    public static long begin(int week) => Now.at(DateTime.MinValue.AddDays((double)week * Now.daysInWeek));

    /// <summary>The monsters that are this week's guests: two that were born with four stars, and one with five.</summary>
    public static int[] guests(int week)
    {
        var chance = new Random(week);
        return [.. born(4, 2), .. born(5, 1)];

        IEnumerable<int> born(int star, int count)
        {
            int[] all = [.. DBC.monsters.Values.Where(monster => monster.canSummon && monster.defaultStar == star).Select(static monster => monster.id)];
            chance.Shuffle(all);
            return all.Take(count);
        }
    }
}
