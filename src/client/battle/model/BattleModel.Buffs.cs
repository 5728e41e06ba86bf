using commdef;
using pb_battle;
using runtime.battle;
using Unit = runtime.battle.Unit;

namespace module.model;

public sealed partial class BattleModel
{
    public void addUnitBuff(Unit unit, BuffInfo info)
    {
        foreach (var buff in Received.read([info], Buff.fromProto))
        {
            unit.buff.addBuff(buff);
            foreach (var body in bodies(unit))
            {
                body.checkSkillDisable();
                sys.dispatch(BattleNotification.BUFF_ADD, body.id, buff);
            }
        }
    }

    public void removeUnitBuff(Unit unit, int buffId)
    {
        if (unit.buff.removeBuff(buffId) is not { } buff) return;
        sys.dispatch(BattleNotification.BUFF_FADE, unit.id, buff);
        foreach (var body in bodies(unit))
        {
            body.checkSkillDisable();
            sys.dispatch(BattleNotification.BUFF_REFRESH, body.id);
        }
    }

    public void updateUnitBuff(Unit unit, BuffUpdate update)
    {
        if (!unit.buff.dict.TryGetValue(update.UpdateId, out var buff)) return;
        if (update.HasUpdateDuration) buff.duration = update.UpdateDuration;
        if (update.HasUpdateHasExtra) buff.hasExtra = update.UpdateHasExtra;
        foreach (var body in bodies(unit)) sys.dispatch(BattleNotification.BUFF_UPDATE, body.id, buff);
    }

    /// <summary>The linked bodies of a boss share their buffs, so all of them have to hear of a change.</summary>
    static Unit[] bodies(Unit unit) => unit.type == UNIT_TYPE.UNIT_BOSS && battle.linkedBosses.Contains(unit) ? [.. battle.linkedBosses] : [unit];
}
