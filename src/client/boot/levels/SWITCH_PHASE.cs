/// <summary>How far the way to another level has come.</summary>
public enum SWITCH_PHASE { NONE, UNLOAD_CUR_SCENE, PRELOAD_RES, LOAD_NEW_SCENE }
