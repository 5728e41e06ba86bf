using commdef;
using pb_battle;
using protocol;

namespace tests.server;

/// <summary>
/// Knows of a battle only what the messages say, and counts turns by itself as the client does: at the start of a turn what
/// heals and burns, at its end the cooldowns, then what the message brings, then all other effects.
/// </summary>
sealed class Mirror
{
    public sealed class Seen(Unit unit)
    {
        public int hp = unit.Hp, shield = unit.Shield, gauge = unit.Atb10000;
        public bool dead = unit.IsDead;
        public readonly Dictionary<int, int> cooldowns = unit.SpellList.ToDictionary(static spell => spell.Number, static spell => spell.Cooldown);
        public readonly SortedDictionary<int, (BUFF_TYPE type, int duration, bool extra)> buffs = new(unit.BuffList.ToDictionary(static b => b.Id, static b => (b.Type, b.Duration, b.HasExtra)));

        public void count(bool atStart)
        {
            foreach (var (id, (type, duration, extra)) in buffs.ToList())
            {
                bool startsTurns = type is BUFF_TYPE.BUFF_HOT or BUFF_TYPE.DEBUFF_DOT or BUFF_TYPE.DEBUFF_BOMB or BUFF_TYPE.DEBUFF_POISON;
                if (startsTurns != atStart || !atStart && DBC.buffs[type].stackable) continue;
                if (!extra && duration <= 1) buffs.Remove(id);
                else buffs[id] = (type, extra ? duration : duration - 1, false);
            }
        }
    }

    public Dictionary<int, Seen> units { get; } = [];

    public void receive(Message message)
    {
        if (message is S_STAGE_BEGIN begin)
        {
            units.Clear();
            foreach (var unit in begin.StageList.SelectMany(static stage => stage.Camp1.UnitList.Concat(stage.Camp2.UnitList))) units.Add(unit.UnitId, new(unit));
        }
        if (message is not S_ACTION action) return;
        if (action.HasCast) foreach (var bubble in action.Cast.CastInfoList.SelectMany(static c => c.ShootList).SelectMany(static s => s.AffectList).SelectMany(static a => a.BubbleList)) play(bubble);
        else if (action.HasTurnStart)
        {
            foreach (var bubble in action.TurnStart.BubbleList) play(bubble);
            units[action.TurnStart.UnitId].count(atStart: true);
        }
        else if (action.HasTurnEnd)
        {
            var unit = units[action.TurnEnd.UnitId];
            if (action.TurnEnd.Acted) foreach (int number in unit.cooldowns.Keys) unit.cooldowns[number] = Math.Max(0, unit.cooldowns[number] - 1);
            foreach (var bubble in action.TurnEnd.BubbleList) play(bubble);
            unit.count(atStart: false);
        }
    }

    void play(Bubble bubble)
    {
        var unit = units[bubble.UnitId];
        if (bubble.UnitUpdate1.HasCurHp) unit.hp = bubble.UnitUpdate1.CurHp;
        if (bubble.UnitUpdate1.HasShield) unit.shield = bubble.UnitUpdate1.Shield;
        if (bubble.UnitUpdate1.HasAtb10000) unit.gauge = bubble.UnitUpdate1.Atb10000;
        if (bubble.Additional.NeedPlay.Die) unit.dead = true;
        foreach (var spell in bubble.UnitUpdate2.SpellUpdateList) unit.cooldowns[spell.SpellNumber] = spell.Cooldown;
        foreach (var change in bubble.UnitUpdate2.BuffUpdateList)
            if (change.HasNewBuff) unit.buffs.Add(change.NewBuff.Id, (change.NewBuff.Type, change.NewBuff.Duration, change.NewBuff.HasExtra));
            else if (change.HasRemoveId) unit.buffs.Remove(change.RemoveId);
            else unit.buffs[change.UpdateId] = (unit.buffs[change.UpdateId].type, change.UpdateDuration, change.UpdateHasExtra);
    }
}
