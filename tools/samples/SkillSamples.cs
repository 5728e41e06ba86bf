using commdef;

namespace samples;

/// <summary>Skills at the moment when they land, as those see them who make them, and what stays on fighters afterwards.</summary>
[Place("")]
sealed class SkillSamples : Samples
{
    public void skillEditor() => new Node("trial").add<Trial>();
    public void skillStorm() => new Node("trial").add<Trial>().call("skill/common/storm_fire", 0.6f);
    public void skillRay() => new Node("trial").add<Trial>().call("skill/common/ray_light", 1.4f);
    public void skillLasting() => new Node("trial").add<Trial>().buffs = [BUFF_TYPE.BUFF_SHIELD, BUFF_TYPE.BUFF_HOT, BUFF_TYPE.DEBUFF_POISON, BUFF_TYPE.DEBUFF_DOT];

    sealed class Trial : Component
    {
        const float approach = 1.4f;
        const int firstTarget = 2, turns = 3;

        string? skill;
        float start = approach;
        public BUFF_TYPE[] buffs = [];

        /// <param name="after">Seconds until the attacker begins, so that the picture shows the best moment.</param>
        public void call(string skill, float after) => (this.skill, start) = (skill, after);

        protected override void onStart()
        {
            if (Templates.find("canvas/skill_editor") is not { } template || Templates.copy(template)?.get<SceneSkillEditor>() is not { } editor) return;
            (editor.attackCount.text, editor.hitCounts[1].text) = ("1", "1");
            if (skill != null) editor.skill = Templates.find(skill);
            if (buffs.Length == 0) later(start, editor.onAttackClick);
            else later(0.1f, () => bless(editor));
        }

        /// <summary>The first one is for the attacker.</summary>
        void bless(SceneSkillEditor editor)
        {
            for (int i = 0; i < buffs.Length; i++)
            {
                if (editor.getRole(i == 0 ? 0 : firstTarget + i - 1) is not { } role) continue;
                role.unit.buff.addBuff(runtime.battle.Buff.fromProto(pb_battle.BuffInfo.CreateBuilder().SetId(i + 1).SetType(buffs[i]).SetDuration(turns).Build()));
                role.refreshBuff();
            }
        }
    }
}
