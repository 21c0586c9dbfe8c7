/** The exam id in a class path such as "-10-101-1011-"; 0 if there is none. In requests, 0 means the exam that the user has chosen. */
export const examIdIn = (classPath = '') => Number(classPath.split('-').map(id => id.trim()).filter(Boolean)[1]) || 0
