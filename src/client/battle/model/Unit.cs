using commdef;
using dbc;
using runtime.monster;

namespace runtime.battle;

/// <summary>The client's copy of a fighter. The server computes every effect; here values are only kept and shown.</summary>
public sealed partial class Unit
{
    const int fullAtb = 10000;

    public int id;
    /// <summary>Its place in the row of its camp, from 1 on; what the server says; and its place in the camp where it began.</summary>
    public int position, serverPosition, originPosition;
    public UNIT_TYPE type;
    /// <summary>Counts the wards of the other side, from 0 on.</summary>
    public int wardIndex;
    public int stageId;
    public BATTLE_CAMP camp;
    /// <summary>It waits beside the field.</summary>
    public bool isReserve;
    /// <summary>The player's own monster behind it; 0 for none.</summary>
    public int monsterId;
    public int templateId;
    public MonsterTemplate template;
    public int level, star;
    /// <summary>Some skills need power that other turns have brought.</summary>
    public int power;
    public int postureMax, posture;
    public bool isDied, cantRevive;
    public UnitHp hp;
    public UnitBuff buff;
    /// <summary>Who has filled this bar has the next turn.</summary>
    public int atb, maxAtb = fullAtb;
    public int stance;
    /// <summary>Its own, and those it has from elsewhere.</summary>
    public List<Skill> skills = [], externalSkills = [];
    public Dictionary<int, Skill> skillDict = [];
    /// <summary>One of several bodies that are one boss.</summary>
    public bool isBossBody;
    public bool unselectable;
    /// <summary>What has faded with the last turn and was not asked for yet.</summary>
    public List<BUFF_TYPE> fadeBuffs = [];

    public float atbPct => (float)atb / maxAtb;

    public static int comparer(Unit a, Unit b) => a.originPosition - b.originPosition;

    public static Unit fromProto(pb_battle.Unit message)
    {
        var unit = new Unit
        {
            id = message.UnitId,
            type = message.Type,
            monsterId = message.MonsterId,
            serverPosition = message.Position,
            originPosition = message.OriginPosition,
            templateId = message.MonsterTemplate,
            template = DBC.monsters[message.MonsterTemplate],
            level = message.Level,
            star = message.Star,
            hp = new(message.Hp, message.MaxHp, message.HpDestroyed, message.Shield, message.SpShield),
            atb = message.Atb10000,
            maxAtb = message.HasMaxAtb10000 && message.MaxAtb10000 > 0 ? message.MaxAtb10000 : fullAtb,
            unselectable = message.Unselectable,
            stance = message.SpecialStance,
            posture = message.PostureBar,
            postureMax = message.PostureMax,
            isDied = message.IsDead,
            power = message.Power,
            cantRevive = message.CantRevive,
        };
        unit.readSkills(message.SpellList);
        unit.externalSkills = Received.read(message.ExternalSpellList, spell => new Skill(spell, unit.id));
        unit.createSkillDict();
        unit.buff = new(message.BuffList);
        unit.buff.setDebuffInvalidation(message.DebuffInvalidation);
        unit.buff.setSleepInvalidation(message.SleepInvalidation);
        unit.checkSkillDisable();
        return unit;
    }
}
