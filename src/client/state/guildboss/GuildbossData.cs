/*
 * Joins a boss's table rows with damage totals from the server, which replace the old values
 * instead of adding to them.
 */
using dbc;

namespace runtime.guildboss;

/// <summary>A boss and the damage that it has taken.</summary>
public sealed class GuildbossData(GuildbossTemplate row)
{
    public int id = row.id;
    /// <summary>
    /// A guild boss shares its id with its monster; a missing monster row throws here.
    /// </summary>
    public MonsterTemplate monster = DBC.monsters[row.id];
    public GuildbossTemplate template = row;
    public int guildDamage, myDamage;
    /// <summary>The player's attacks.</summary>
    public int myTimes;

    public int totalHP => monster.baseAttr.hp;
    /// <summary>
    /// 1200 damage against 1000 HP gives 0, not -200.
    /// </summary>
    public int remainHp => Math.Max(0, totalHP - guildDamage);

    public void updateGuild(pb_guildboss.BossDamage message) => guildDamage = message.Damage;
    public void updatePersonal(pb_guildboss.MyDamage message) => (myDamage, myTimes) = (message.TotalDamage, message.Count);
    public void clear() => guildDamage = myDamage = myTimes = 0;
}
