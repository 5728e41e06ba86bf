/*
 * Writes a leader's effect in one line, on one of two labels depending on whether the effect
 * applies in the scene. The three setters for leaders settle the portrait and pass an effect, or
 * null, to show. Only show reads the scene, so setScene has to come before them; by itself it
 * repaints nothing.
 */
using runtime.monster;
using runtime.rta;

/// <summary>What the leader of a team does for the others, in one line. A skill that does nothing here is shown pale.</summary>
[Templated]
public sealed class LeaderLabel : Component
{
    [Part] Node avatarObj;
    [Part] Image avatarImage;
    [Part] Text leaderLabel, noleaderLabel;
    [Part] HorizontalGroup hGroup;

    public BATTLE_SCENE _scene;

    public void setScene(BATTLE_SCENE scene) => _scene = scene;

    public void setEmpty()
    {
        avatarObj.active = false;
        show(null);
    }

    public void setLeader(Monster? leader)
    {
        avatarObj.active = false;
        show(leader?.leaderEffect);
    }

    public void setRTALeader(BanpickMonster? leader)
    {
        avatarObj.active = leader != null;
        if (leader != null) avatarImage.sprite = Atlas.chara?.get(leader.template.display);
        show(leader?.leader == null ? null : new(leader.leader.id, leader.template.defaultStar, leader.template.school));
    }

    void show(LeaderEffect? effect)
    {
        bool applies = effect != null && MonsterHelper.checkLeaderAffect(_scene, effect.scope);
        (leaderLabel.node.active, noleaderLabel.node.active) = (applies, !applies);
        // Both labels get the text, since just one is visible; without an effect, noleaderLabel
        // shows the no_leader text.
        leaderLabel.text = noleaderLabel.text = effect?.short_desc ?? DBC.text.no_leader;
        hGroup.layout();
    }
}
